namespace Look;

/// <summary>
/// Marks a static method that takes a <see cref="HeadlessHost"/> and brings the game into a state worth a picture.
/// Name it like its template, or "Template.variant".
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SampleAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
