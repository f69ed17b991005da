/*
 * Shows a card with a meadow scene and calls back when the player closes it. Build lays out the
 * stage, the text and the hidden button; Start then runs a CloseClock, which makes the card
 * closable after its countdown. Every way out leads to Close, which removes the card and hands
 * over the answer once.
 */
namespace QuibBloom;

/// <summary>
/// A breather between levels: the meadow, with the babies that this player has saved. It can be closed after two seconds.
/// </summary>
public sealed class InterstitialCard(Action onClosed) : Component
{
    public const int Seconds = 2;
    public const string CloseName = "CloseInterstitial";

    static readonly Vector2 StageSize = new(7.4f, 4.6f);

    /// <summary>Where the saved ones stand, the first in front.</summary>
    static readonly Vector2[] Places =
    [
        new(-1.9f, -1.35f), new(1.9f, -1.35f), new(-2.9f, -0.95f), new(2.9f, -0.95f), new(-1.5f, -0.35f), new(1.5f, -0.35f),
        new(-2.5f, -0.05f), new(2.5f, -0.05f), new(0, 0.35f),
    ];

    readonly SystemDialog dialog = new("Breather", 8.9f);
    readonly QuibView quib = new() { Y = -1.85f };
    readonly TextButton goOn = new("Go on", ButtonColor.Green, 4.6f) { Active = false };
    Action? answer = onClosed;

    protected override void Build()
    {
        var saved = PlayTally.User.record.BubblePopBabyCount;
        // Reversed so that the first places are added last and lie in front. Three saved babies
        // take places 0 to 2, added as 2, 1, 0; more than nine still show nine. The lower a place,
        // the larger its baby: 1.62 at -1.35, but 1.28 at 0.35.
        var babies = Places.Take(saved).Reverse().Select(place => Babies.Cheering(place, 1.35f + place.Y * -0.2f, tilt: 0));
        var stage = new Mask(StageSize - new Vector2(0.3f))
        {
            CornerRadius = 0.3f,
            Children = { BreakTheatre.Wood(StageSize.X, y: 2.2f), new SceneObject("Saved") { Children = { babies } }, quib },
        };
        var panel = Object.Add(dialog).Panel;
        panel.CloseButton.Name = CloseName;
        panel.Rows.Add(new Space(StageSize.X, StageSize.Y) { Children = { new Sprite("window") { Size = StageSize }, stage } });
        panel.Rows.Add(new Label(Tell(saved), Lettering.Body) { MaxWidth = StageSize.X });
        panel.Rows.Add(new Space(goOn.Size.X, goOn.Size.Y) { Children = { goOn } });
        panel.Arrange();
    }

    protected override void Start()
    {
        LocalAdNetwork.Play("popup_in");
        new CloseClock(Seconds).Run(dialog, goOn, Close, onDone: () => quib.Cheer(1.2f));
    }

    /// <summary>
    /// A player who has saved nobody yet is told the star count instead of a zero.
    /// </summary>
    static string Tell(int saved) => saved > 0
        ? $"You have saved\n{saved.Of("baby quib")}!"
        : $"{DataContainer<Data.Root>.Data.StarCount().Of("star")} already.\nWell played!";

    void Close()
    {
        Object.Destroy();
        // Emptied as it is read, so a second close cannot report again. The card is destroyed
        // first, before the callback carries the game on.
        Interlocked.Exchange(ref answer, null)?.Invoke();
    }
}
