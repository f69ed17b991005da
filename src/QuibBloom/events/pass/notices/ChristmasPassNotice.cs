/*
 * Gives the Christmas popups a common board, whose caption and points come from the subclass
 * constructor. The constructor makes the parts, Build hangs the board on the popup's object, and
 * OnEnterPopup dresses it on each opening. A subclass that overrides either of the last two has to
 * call the base version. Each way to leave leads to OnClickClose, where the subclass decides which
 * result to give.
 */
namespace QuibBloom;

/// <summary>A short word about the Christmas pass on its own board: the ticket, three points and one button.</summary>
public abstract class ChristmasPassNotice : Popup
{
    const float PointHeight = 1.55f;

    static readonly TextStyle Words = Lettering.Body with { Size = 0.5f };

    protected readonly TextButton button;

    readonly PassBoard board;

    protected ChristmasPassNotice(string caption, params (string Picture, string Words)[] points)
    {
        // OnClickClose is abstract, but here it is just handed over as a callback. It runs on a
        // later click, when the subclass is fully built.
        board = new(13.2f, OnClickClose) { Y = -1.2f };
        button = new(caption, ButtonColor.Orange, 5.6f, ButtonSize.Large) { Y = -4.75f };
        var list = new Stack(Axis.Vertical, 0.08f) { Y = -1.25f };
        list.Children.Add(points.Select(Point).ToArray());
        board.Children.Add([new NoticePicture("bdg_pass_winter", 3.5f) { Y = 3.3f }, list, button]);
        var timer = new SeasonPassTimer();
        timer.onExpired += OnClickClose;
        board.Add(new TimerPill(timer) { Y = -6.25f });
    }

    public override void OnEnterPopup(object param)
    {
        // Without a Christmas season the popup still opens, but the board is not dressed anew.
        if (SeasonPass.Christmas is { } season)
        {
            board.Dress(season);
            board.Quib.Cheer(1.6f);
        }
    }

    public override void OnEscape() => OnClickClose();

    public abstract void OnClickClose();

    protected override void Build() => Object.Add(board);

    static SceneObject Point((string Picture, string Words) point) => new Sprite("pass-card")
    {
        Size = new(8.6f, PointHeight),
        Children =
        {
            new Sprite(point.Picture) { Position = new(-3.35f, 0.1f), Width = 1.15f },
            new Label(point.Words, Words) { Position = new(-2.5f, 0.1f), Align = TextAlign.Left, MaxWidth = 6.4f },
        },
    };
}
