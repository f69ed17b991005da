/*
 * Builds one button per caption, side by side, and keeps the index of the chosen one. The Selected
 * setter puts everything in its final state at once: lozenge, caption styles and pages. A tap goes
 * through Choose, which uses that setter, then replays the lozenge's move as a slide and calls
 * Changed. Code that sets Selected gets neither slide nor callback.
 */
namespace QuibBloom;

/// <summary>A row of captions in a groove; a lozenge slides under the chosen one. Each tab is named after its caption.</summary>
public sealed class Tabs : SceneObject
{
    const float Height = 1.15f;
    const float Inset = 0.07f;
    const float SlideSeconds = 0.2f;

    static readonly TextStyle Chosen = Lettering.Outlined(0.52f, Palette.Forest);
    static readonly TextStyle Other = Lettering.Body with { Size = 0.52f };

    readonly Sprite groove = new("well");
    readonly Sprite lozenge = new(TextButton.FaceOf("medium", ButtonColor.Green)) { Y = -0.02f };
    readonly List<(GameButton Button, Label Caption)> tabs = [];

    public Tabs(float width, params string[] captions)
    {
        // A width of 6.14 with three captions gives tabs 2 wide, centred at -2, 0 and 2.
        var each = (width - 2 * Inset) / captions.Length;
        groove.Size = new(width, Height);
        lozenge.Size = new(each, Height - Inset);
        Children.Add([groove, lozenge]);
        foreach (var (index, text) in captions.Index())
        {
            var caption = new Label(text, Other) { MaxWidth = each - 0.45f };
            var button = Add(new GameButton(new(each, Height))
            {
                Name = text,
                X = (index - (captions.Length - 1) / 2f) * each,
                Clicked = () => Choose(index),
                Children = { caption },
            });
            tabs.Add((button, caption));
        }

        // Comes last because the setter reads the finished tabs. It needs at least one caption, as
        // the clamp throws on an empty row.
        Selected = 0;
    }

    public Action<int>? Changed { get; set; }

    /// <summary>One for each tab, if wanted: only the chosen tab's is active.</summary>
    public IReadOnlyList<SceneObject> Pages
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = [];

    public int Selected
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, tabs.Count - 1);
            // A slide still running would otherwise carry the lozenge away from the place set
            // next.
            lozenge.KillTweens();
            lozenge.X = this[field].X;
            Show();
        }
    }

    public override Rect Bounds => groove.Bounds;

    /// <summary>A tab's button, to hang a badge on or to switch off.</summary>
    public GameButton this[int index] => tabs[index].Button;

    void Choose(int index)
    {
        if (index == Selected)
        {
            return;
        }

        // The setter jumps the lozenge to its goal, so its place is noted first and restored for
        // the slide. A tap during a slide thus starts from wherever the lozenge is.
        var from = lozenge.Position;
        Selected = index;
        var to = lozenge.Position;
        lozenge.Position = from;
        lozenge.MoveTo(to, SlideSeconds).Ease(Ease.OutCubic).Unscaled();
        Changed?.Invoke(index);
    }

    void Show()
    {
        foreach (var (index, (_, caption)) in tabs.Index())
        {
            caption.Style = index == Selected ? Chosen : Other;
            caption.Y = index == Selected ? 0.07f : 0;
            if (index != Selected)
            {
                Pages.ElementAtOrDefault(index)?.Active = false;
            }
        }

        // Switched on after the others are off, so a page shared by several tabs stays visible.
        // Tabs beyond the end of Pages simply have none.
        Pages.ElementAtOrDefault(Selected)?.Active = true;
    }
}
