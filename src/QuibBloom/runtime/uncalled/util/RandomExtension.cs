using System.Reflection;
using System.Runtime.CompilerServices;

namespace QuibBloom;

/// <summary>Copies a generator in its present state, so that a run of draws can be replayed.</summary>
public static class RandomExtension
{
    const BindingFlags OwnFields =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static Random DeepClone(this Random random) => (Random)Copy(random, new(ReferenceEqualityComparer.Instance))!;

    // Random shows nothing of its state, and where it keeps it changes between runtimes: so every field is followed.
    static object? Copy(object? source, Dictionary<object, object> copies)
    {
        if (source is null or string || source.GetType().IsPrimitive)
        {
            return source;
        }

        if (source is Array numbers)
        {
            return numbers.Clone();
        }

        if (copies.TryGetValue(source, out var known))
        {
            return known;
        }

        var isValue = source.GetType().IsValueType;
        var copy = copies[source] = isValue ? source : RuntimeHelpers.GetUninitializedObject(source.GetType());
        for (var type = source.GetType(); type != null; type = type.BaseType)
        {
            foreach (var field in type.GetFields(OwnFields))
            {
                field.SetValue(copy, Copy(field.GetValue(source), copies));
            }
        }

        return copy;
    }
}
