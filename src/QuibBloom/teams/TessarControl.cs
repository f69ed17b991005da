namespace QuibBloom;

/// <summary>Not available yet: the team panel. Asked to open, it says so and reports that it has closed.</summary>
public sealed class TessarControl
{
    public static TessarControl Instance { get; } = new();

    public static bool IsActivate => false;

    public void Show(bool activate, Action? onClose)
    {
        if (activate)
        {
            NotAvailable.Tell("Teams");
        }

        onClose?.Invoke();
    }
}
