namespace QuibBloom;

/// <summary>What a popup does to the screen behind it.</summary>
public enum PopupKind
{
    /// <summary>A panel that springs up; all behind it is blurred, dimmed and takes no taps.</summary>
    Large,

    /// <summary>A ribbon or speech bubble that fades in; all behind it stays sharp but takes no taps.</summary>
    Clear,

    /// <summary>A hint that fades in and lets taps through wherever it does not catch them itself.</summary>
    PassThrough,
}
