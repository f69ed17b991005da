namespace QuibBloom;

/// <summary>A little play and a tip. A ring closes in five seconds and then gives way to the close button.</summary>
public sealed class VideoCard(Action<Video.Result> onClosed) : Component
{
    public const int Seconds = 5;
    public const string CloseName = "CloseVideo";

    const float FootY = -3.85f;

    static readonly string[] Tips =
    [
        "Bounce a shot off the wall\nto reach the tight spots.",
        "Pop high! Whatever hangs\nbelow comes tumbling down.",
        "Wrong colour? Tap the waiting\nbubble to swap the two.",
        "Moves that are left at the end\nturn into extra points.",
    ];

    static int shownCount;

    readonly SystemDialog dialog = new("Quib Break", 9.6f);
    readonly CircularProgress ring = new() { Zoom = 0.72f };
    readonly Label secondsLeft = new($"{Seconds}", Lettering.Counter with { Size = 0.7f }) { Y = 0.03f };
    readonly SceneObject clock = new("Clock") { Order = 2 };
    readonly BreakTheatre theatre = new(Seconds) { Y = 0.75f };
    readonly Label tip = new(Tips[shownCount++ % Tips.Length], Lettering.Body) { Y = FootY, MaxWidth = 7.8f };
    readonly TextButton collect = new("Collect", ButtonColor.Orange, 5.4f, ButtonSize.Large) { Y = FootY, Active = false };
    Action<Video.Result>? answer = onClosed;

    protected override void Build()
    {
        var panel = Object.Add(dialog).Panel;
        panel.Size = new(9.6f, 10.8f);
        var close = panel.CloseButton;
        (close.Name, close.Clicked, collect.Clicked) = (CloseName, Close, Close);
        clock.Position = close.Position;
        clock.Children.Add([new Sprite("badge") { Width = 1.25f }, ring, secondsLeft]);
        panel.Children.Add([theatre, tip, collect, clock]);
    }

    protected override void Start()
    {
        ZNSoundHelper.Play("popup_in");
        theatre.Play();
        Tween.Value(0, 1, Seconds, Tick).Ease(Ease.Linear).Unscaled().Target(this).Then(Finish);
    }

    void Tick(float share)
    {
        var before = (int)(ring.Percent * Seconds);
        ring.Percent = share;
        if ((int)(share * Seconds) is var passed && passed != before)
        {
            secondsLeft.Text = $"{Seconds - passed}";
        }
    }

    void Finish()
    {
        var close = dialog.Panel.CloseButton;
        dialog.Escaped = Close;
        (clock.Active, tip.Active, close.Active, collect.Active) = (false, false, true, true);
        close.ScaleTo(1, 0.3f).From(new(0.3f)).Ease(Ease.OutBack).Unscaled();
        collect.ScaleTo(1, 0.3f).From(new(0.3f)).Ease(Ease.OutBack).Unscaled();
    }

    void Close()
    {
        Object.Destroy();
        Interlocked.Exchange(ref answer, null)?.Invoke(Video.Result.COMPLETE_SHOW);
    }
}
