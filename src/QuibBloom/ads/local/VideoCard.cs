/*
 * Plays a short show on a dialog and pays for watching it. Build lays the theatre, the tip and the
 * hidden collect button on one panel, and Start runs them against a CloseClock of the same length.
 * The reward is reported when that clock is done, apart from the close, which Close reports after
 * destroying the object.
 */
namespace QuibBloom;

/// <summary>A little play and a tip. A ring closes in five seconds and then gives way to the close button.</summary>
public sealed class VideoCard(Action onWatched, Action onClosed) : Component
{
    public const int Seconds = 5;
    public const string CloseName = "CloseVideo";

    const float FootY = -3.85f;

    readonly SystemDialog dialog = new("Quib Break", 9.6f);
    readonly BreakTheatre theatre = new(Seconds) { Y = 0.75f };
    readonly Label tip = new(Tips.Next(), Lettering.Body) { Y = FootY, MaxWidth = 7.8f };
    readonly TextButton collect = new("Collect", ButtonColor.Orange, 5.4f, ButtonSize.Large) { Y = FootY, Active = false };
    Action? answer = onClosed;

    protected override void Build()
    {
        var panel = Object.Add(dialog).Panel;
        panel.Size = new(9.6f, 10.8f);
        panel.CloseButton.Name = CloseName;
        panel.Children.Add([theatre, tip, collect]);
    }

    protected override void Start()
    {
        LocalAdNetwork.Play("popup_in");
        theatre.Play();
        new CloseClock(Seconds).Run(dialog, collect, Close, onDone: () =>
        {
            tip.Active = false;
            onWatched();
        });
    }

    void Close()
    {
        Object.Destroy();
        // The exchange empties the field before the call, so a second Close finds null and
        // onClosed runs at most once.
        Interlocked.Exchange(ref answer, null)?.Invoke();
    }
}
