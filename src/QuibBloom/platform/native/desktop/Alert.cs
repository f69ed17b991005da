namespace QorvPlatform;

/// <summary>A message that waits for the player's answer.</summary>
public sealed class Alert(string title, string message, string positiveButton, string negativeButton, Action<bool> callback)
{
    bool isAnswered;

    public string Title => title;

    public string Message => message;

    public string PositiveButton => positiveButton;

    /// <summary>Empty when there is only one button.</summary>
    public string NegativeButton => negativeButton;

    /// <summary>Only the first answer counts, so a box may safely answer false once more when it goes away.</summary>
    public void Answer(bool isPositive)
    {
        if (isAnswered)
        {
            return;
        }

        isAnswered = true;
        EngineLog.Guard(callback, isPositive);
        Alerts.ShowNextAfter(this);
    }
}
