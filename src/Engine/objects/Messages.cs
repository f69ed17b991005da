/*
 * Finds a method by name through reflection and calls the first one whose parameter fits the
 * argument. Deliver looks up the candidates for a type and name once and keeps them, even when
 * there are none. Its result tells whether a method was called, not whether it succeeded.
 */
using System.Reflection;

namespace Engine;

/// <summary>Calls to components by method name, with one argument or none.</summary>
static class Messages
{
    const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<(Type, string), (MethodInfo Method, Type? Takes)[]> receivers = [];

    public static bool Deliver(Component component, string name, object? argument)
    {
        var key = (component.GetType(), name);
        if (!receivers.TryGetValue(key, out var candidates))
        {
            // Methods with a parameter come first. The sort is stable, so within each group a
            // derived class stays ahead of its base.
            receivers[key] = candidates = [.. Candidates(component.GetType(), name).OrderBy(c => c.Takes == null)];
        }

        foreach (var (method, takes) in candidates)
        {
            // Null fits only a parameter of a reference type; a method without parameters fits
            // anything.
            if (takes != null && !(argument == null ? !takes.IsValueType : takes.IsInstanceOfType(argument)))
            {
                continue;
            }

            try
            {
                // Unwrapped, the log gets the method's own exception.
                method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, takes == null ? null : [argument], null);
            }
            catch (Exception error)
            {
                EngineLog.Exception(error, component);
            }

            return true;
        }

        return false;
    }

    static IEnumerable<(MethodInfo Method, Type? Takes)> Candidates(Type? type, string name)
    {
        // Climbs class by class, since reflection on a derived type leaves out its bases' private
        // methods.
        for (; type != null && type != typeof(Component); type = type.BaseType)
        {
            foreach (var method in type.GetMethods(Declared))
            {
                if (method.Name == name && method.GetParameters() is { Length: <= 1 } parameters)
                {
                    yield return (method, parameters.FirstOrDefault()?.ParameterType);
                }
            }
        }
    }
}
