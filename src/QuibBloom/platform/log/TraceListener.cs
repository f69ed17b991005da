namespace QorvPlatform;

/// <summary>The place where a remote log would learn which build it hears from. The game sends its log nowhere.</summary>
public static class TraceListener
{
    public static void Init(IReadOnlyDictionary<string, string> table)
    {
    }
}
