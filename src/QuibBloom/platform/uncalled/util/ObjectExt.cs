/*
 * Looks up members by reflection on the object's run-time type, then reads or writes them.
 * HasProperty reports a missing property as false, while the other methods throw.
 */
using System.Reflection;

namespace Zintra;

/// <summary>Reaches an object's properties and fields by name.</summary>
public static class ObjectExt
{
    public static bool HasProperty(this object src, string propName) => src.GetType().GetProperty(propName) != null;

    /// <summary>
    /// A null value becomes default. The cast must match a boxed value's own type: a boxed int read
    /// as long throws.
    /// </summary>
    public static T? GetPropValue<T>(this object src, string propName) =>
        Property(src, propName).GetValue(src) is { } value ? (T)value : default;

    public static void SetPropValue<T>(this object src, string propName, T val) => Property(src, propName).SetValue(src, val);

    public static void SetFieldValue<T>(this object src, string propName, T val)
    {
        // Private fields are found only if the object's own class declares them, not a base class.
        var field = src.GetType().GetField(propName, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            ?? throw new MissingFieldException(src.GetType().FullName, propName);
        field.SetValue(src, val);
    }

    static PropertyInfo Property(object src, string name) =>
        src.GetType().GetProperty(name) ?? throw new MissingMemberException(src.GetType().FullName, name);
}
