[assembly: LogCategory("com.qorvplatform.diagnostics")]

namespace QorvPlatform.Diagnostics;

/// <summary>Names the category under which a module logs through <see cref="Debugger.LogWithCategory"/>.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class LogCategoryAttribute(string category) : Attribute
{
    public string Category { get; } = category;
}
