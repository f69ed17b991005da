namespace QuibBloom;

/// <summary>A breather between levels: a quib on the grass and a tip. It can be closed after two seconds.</summary>
public sealed class InterstitialCard(Action onClosed) : Component
{
    public const int Seconds = 2;
    public const string CloseName = "CloseInterstitial";

    static readonly Vector2 StageSize = new(7.4f, 4.6f);

    readonly SystemDialog dialog = new("Breather", 8.9f);
    readonly QuibView quib = new() { Y = -1.85f };
    readonly TextButton goOn = new("Go on", ButtonColor.Green, 4.6f) { Active = false };
    Action? answer = onClosed;

    protected override void Build()
    {
        var stage = new Mask(StageSize - new Vector2(0.3f))
        {
            CornerRadius = 0.3f,
            Children = { BreakTheatre.Wood(StageSize.X, y: 2.2f), quib },
        };
        var panel = Object.Add(dialog).Panel;
        panel.CloseButton.Name = CloseName;
        panel.Rows.Add(new Space(StageSize.X, StageSize.Y) { Children = { new Sprite("window") { Size = StageSize }, stage } });
        panel.Rows.Add(new Label(Tips.Next(), Lettering.Body) { MaxWidth = StageSize.X });
        panel.Rows.Add(new Space(goOn.Size.X, goOn.Size.Y) { Children = { goOn } });
        panel.Arrange();
    }

    protected override void Start()
    {
        LocalAdNetwork.Play("popup_in");
        new CloseClock(Seconds).Run(dialog, goOn, Close, onDone: () => quib.Cheer(1.2f));
    }

    void Close()
    {
        Object.Destroy();
        Interlocked.Exchange(ref answer, null)?.Invoke();
    }
}
