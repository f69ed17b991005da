namespace QorvPlatform;

/// <summary>Puts the device's alerts before the player one at a time, in the order in which they were asked for.</summary>
public static class Alerts
{
    // The first one is on the screen.
    static readonly Queue<Alert> pending = [];

    /// <summary>
    /// The game's message box. It must call <see cref="Alert.Answer"/> however it closes.
    /// Without one, alerts are logged and answered as cancelled.
    /// </summary>
    public static Action<Alert>? Presenter { get; set; }

    internal static void Show(Alert alert) => TaskManager.ExecuteOnMainThread(() =>
    {
        pending.Enqueue(alert);
        if (pending.Count == 1)
        {
            Present(alert);
        }
    });

    internal static void ShowNextAfter(Alert answered)
    {
        if (!pending.TryPeek(out var shown) || shown != answered)
        {
            return;
        }

        pending.Dequeue();
        if (pending.TryPeek(out var next))
        {
            Present(next);
        }
    }

    static void Present(Alert alert)
    {
        if (Presenter == null)
        {
            Debugger.Warning($"No message box to show the alert \"{alert.Title}\": {alert.Message}");
            alert.Answer(false);
            return;
        }

        try
        {
            Presenter(alert);
        }
        catch (Exception error)
        {
            Debugger.Error($"The alert \"{alert.Title}\" could not be shown: {error}");
            alert.Answer(false);
        }
    }
}
