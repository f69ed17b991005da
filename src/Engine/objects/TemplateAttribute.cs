namespace Engine;

/// <summary>
/// Makes a component class, a scene-object class, or a static method that returns either, known to
/// <see cref="Templates"/> under this name. A class may carry several; its object's name then tells which was asked for.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Method, AllowMultiple = true, Inherited = false)]
public sealed class TemplateAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
