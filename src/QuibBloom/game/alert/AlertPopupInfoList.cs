namespace QuibBloom;

/// <summary>The texts of one message box.</summary>
public sealed class AlertPopupInfo
{
    public enum ButtonType
    {
        ONE,
        TWO,
    }

    public string key = "";
    public string title = "";

    /// <summary>A backslash followed by n stands for a line break.</summary>
    public string description = "";

    public ButtonType buttonType;
    public string firstButtonLabel = "";
    public string secondButtonLabel = "";
}

/// <summary>Every message box of the game, by key.</summary>
public sealed class AlertPopupInfoList : SingletonScriptableBase<AlertPopupInfoList>
{
    public List<AlertPopupInfo> list = [];

    /// <summary>None, with a line in the log, when there is not exactly one row for it.</summary>
    public AlertPopupInfo? this[string key] => Only([.. list], row => row.key, key);
}
