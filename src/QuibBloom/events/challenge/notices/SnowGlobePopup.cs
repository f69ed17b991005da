/*
 * Builds the shared layout of the globe notices in its constructor, for which a subclass passes a
 * title, the button's caption and the picture used for both babies. Build then hangs the finished
 * form on the popup's object, and OnEnterPopup shakes that same form and adds a burst of snow. The
 * message starts empty, so a subclass fills it in.
 */
namespace QuibBloom;

/// <summary>The challenge's notices: its wood in a snow globe, a few words on the globe's foot, and one button.</summary>
public abstract class SnowGlobePopup : Popup
{
    protected readonly Label message = new("", Lettering.Body with { Size = 0.56f }) { Y = -0.12f, MaxWidth = 5.5f };
    protected readonly TextButton button;
    protected readonly EventTree[] trees = [Tree(-2.15f, -1.5f, 1.35f), Tree(2.15f, -1.5f, 1.35f), Tree(0, -1.6f, 1.9f)];

    /// <summary>The inside of the glass, 7.3 units across.</summary>
    protected readonly SceneObject globe = new("Globe") { Y = 2 };

    readonly Emitter snow = Weather.Snow(new(5, 3.6f), rate: 9);
    readonly SceneObject form = new("Form");

    protected SnowGlobePopup(string title, string caption, string babies)
    {
        button = new(caption, ButtonColor.Orange, 5.4f, ButtonSize.Large) { Y = -6.9f, Clicked = () => OnClickButton() };
        snow.Y = 0.9f;
        globe.Children.Add([new Sprite("snow-globe"), .. trees, Baby(babies, -1.2f, 8), Baby(babies, 1.2f, -8), snow]);
        globe.Add(new Sprite("snow-globe-glass") { Order = 1 });
        var banner = new Sprite("bg_title-christmas") { Y = 6.1f, Width = 9.4f };
        banner.Add(new Label(title, Lettering.OnBanner with { ArchRadius = 23 }) { Y = 0.3f, MaxWidth = 6.4f });
        var foot = new Sprite("snow-globe-base") { Y = -3.4f, Children = { message } };
        form.Children.Add([globe, foot, banner, button, new CloseButton { Position = new(4.3f, 7), Clicked = OnClickClose }]);
    }

    // It is shaken as it comes.
    public override void OnEnterPopup(object param)
    {
        snow.Burst(30);
        // The punch swings around the current angle, so the form is set upright first, whatever
        // tilt an interrupted shake has left.
        form.Rotation = 0;
        form.PunchRotation(3, 0.7f, 4).Target(this);
    }

    public virtual void OnClickClose() => Close();

    /// <summary>
    /// Goes through OnClickClose, so a subclass that overrides only that one changes the large
    /// button as well as the cross.
    /// </summary>
    protected virtual void OnClickButton() => OnClickClose();

    protected override void Build() => Object.Add(form);

    // A wider glow would spill through the glass.
    static EventTree Tree(float x, float y, float zoom) => new() { Position = new(x, y), Zoom = zoom, GlowWidth = 2.1f };

    /// <summary>
    /// The left baby bobs at 0.4 and the right at 0.47, so the two drift apart instead of moving in
    /// step.
    /// </summary>
    static Sprite Baby(string picture, float x, float tilt) => new(picture)
    {
        Position = new(x, -2.05f),
        Width = 1.75f,
        Rotation = tilt,
        Components = { new AnimateUpDown { offset = new(0, 0.08f), duration = x < 0 ? 0.4f : 0.47f } },
    };
}
