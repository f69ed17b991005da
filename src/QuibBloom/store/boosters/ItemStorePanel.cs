/*
 * Builds the goods window, description and three purchase buttons inside one panel, then fits the
 * panel's height to the buttons. The constructor joins the parts once; each call of Show refills
 * the texts and picture and lays everything out again. Button visibility and click handling are
 * left to the user of the exposed buttons.
 */
namespace QuibBloom;

/// <summary>The look of <see cref="ItemStorePopupHandler"/>: the goods, what they do, and the ways to get them.</summary>
public sealed class ItemStorePanel : SceneObject
{
    const float HeightWithoutButtons = 7.9f;
    const float WindowHeight = 4.1f;

    readonly Panel panel = new("", HeightWithoutButtons, () => { });
    readonly Sprite icon = new() { Width = 3.5f, Components = { new AnimateUpDown { offset = new(0, 0.1f) } } };
    readonly Label amount = new("", Lettering.Outlined(1.3f, Palette.Forest)) { Position = new(2.2f, -1) };
    readonly Label message = new("", Lettering.Body) { MaxWidth = 7.3f, MaxHeight = 1.5f };
    readonly Showcase window = new(WindowHeight);
    readonly Stack buttons = new(Axis.Vertical, 0.18f) { Pivot = 1 };

    public ItemStorePanel()
    {
        window.Children.Add([icon, amount]);
        // Property initializers run before the constructor body, so these buttons exist here
        // although they are declared further down.
        buttons.Children.Add([BuyButton, VideoButton, GuideVideoButton]);
        Add(panel).Children.Add([window, message, buttons]);
    }

    public TextButton BuyButton { get; } =
        new("", ButtonColor.Orange, 5.2f, ButtonSize.Large) { Name = "BuyItem", Icon = "coin" };

    public TextButton VideoButton { get; } =
        new("Watch", ButtonColor.Orange, 5.2f, ButtonSize.Large) { Name = "MovesVideo", Icon = "icon-video" };

    public TextButton GuideVideoButton { get; } =
        new("Get 1 free", ButtonColor.Blue, 5.2f) { Name = "GuideVideo", Icon = "icon-video" };

    public CloseButton CloseButton => panel.CloseButton;

    /// <summary>Switch the buttons first: the panel grows to hold those that show.</summary>
    public void Show(string title, string description, string picture, string amountText)
    {
        panel.Title.Text = title;
        message.Text = description;
        icon.Image = picture;
        amount.Text = amountText;
        // Arranging comes first because the stack's length sets the panel's height: a length of 2
        // gives 7.9 + 2 = 9.9.
        buttons.Arrange();
        panel.Size = panel.Size with { Y = HeightWithoutButtons + buttons.Length };
        // Top is read only after the resize. The window's Y lies 2.15 below it, and the message's
        // another 3.
        window.Y = panel.Top - 0.1f - WindowHeight / 2;
        message.Y = window.Y - WindowHeight / 2 - 0.95f;
        buttons.Y = panel.Bottom;
    }

    /// <summary>
    /// Sets no text or position, so it plays on what Show last laid out.
    /// </summary>
    public void Celebrate()
    {
        ZNSoundHelper.Play("common_getcoin");
        window.Light.Flare();
        icon.PunchScale(0.2f, 0.4f);
    }
}
