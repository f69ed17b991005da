namespace QorvPlatform;

/// <summary>Customer support as the screens see it. Each call does nothing until a support module fills its hook.</summary>
public static class Help
{
    public static Action? OnShowHelp { get; set; }

    public static Action? OnShowContact { get; set; }

    public static Action<string, string>? OnSetCustomMetaData { get; set; }

    /// <summary>False where there is no support desk to open, as on a desktop.</summary>
    public static bool IsAvailable { get; set; }

    public static void ShowHelp() => OnShowHelp?.Invoke();

    public static void ShowContact() => OnShowContact?.Invoke();

    public static void SetCustomMetaData(string metaKey, string metaValue) => OnSetCustomMetaData?.Invoke(metaKey, metaValue);
}
