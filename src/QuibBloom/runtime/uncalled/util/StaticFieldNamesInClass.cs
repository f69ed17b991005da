using System.Reflection;

namespace QorvModule;

/// <summary>Marks a field whose value is the name of one of a class's public static fields.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class StaticFieldNamesInClass(Type type) : Attribute
{
    public readonly string[] fieldNames = [.. type.GetFields(BindingFlags.Public | BindingFlags.Static).Select(one => one.Name)];
}
