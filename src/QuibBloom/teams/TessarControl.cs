namespace QuibBloom;

/// <summary>Not available yet: the team panel. Asked to open, it reports that it has closed.</summary>
public sealed class TessarControl
{
    public static TessarControl Instance { get; } = new();

    /// <summary>The map shows the way here only while this holds.</summary>
    public static bool IsAvailable { get; internal set; }

    public static bool IsActivate => false;

    public void Show(bool activate, Action? onClose) => onClose?.Invoke();
}
