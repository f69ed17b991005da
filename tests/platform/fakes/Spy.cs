using System.Reflection;

namespace Tests;

/// <summary>Takes the place of a plugin or an SDK: writes down each call and answers what the test has laid out.</summary>
public class Spy : DispatchProxy
{
    public List<(string Name, object?[] Arguments)> Calls { get; } = [];

    /// <summary>By method name. An exception is thrown; a missing answer is the type's default.</summary>
    public Dictionary<string, object?> Answers { get; } = [];

    public static Spy On<T>(out T fake) where T : class
    {
        fake = Create<T, Spy>();
        return (Spy)(object)fake;
    }

    /// <summary>The calls of a method, each as its arguments joined by commas.</summary>
    public List<string> To(string name) => [.. Calls.Where(c => c.Name == name).Select(c => string.Join(',', c.Arguments))];

    public T Last<T>(string name) => (T)Calls.Last(call => call.Name == name).Arguments[0]!;

    protected override object? Invoke(MethodInfo? method, object?[]? args)
    {
        Calls.Add((method!.Name, args ?? []));
        if (Answers.TryGetValue(method.Name, out var answer))
        {
            return answer is Exception error ? throw error : answer;
        }

        var type = method.ReturnType;
        return type.IsValueType && type != typeof(void) ? Activator.CreateInstance(type) : null;
    }
}
