namespace QuibBloom;

/// <summary>The game's own message box, where a phone would show an alert of the device. The back key cancels it.</summary>
public sealed class AlertBox(Alert alert) : Component
{
    const float Width = 9.6f;
    const float ShortestText = 1.6f;
    const float TallestText = 9;
    const float ButtonHeight = 1.18f;
    const float ButtonWidth = 3.5f;
    const float Gap = 0.4f;
    const float FrameHeight = 1.95f;

    bool answer;

    public static void Show(Alert alert) =>
        World.Keep(new SceneObject(nameof(AlertBox)) { Order = Layer.SystemDialogs + 1, Components = { new AlertBox(alert) } });

    protected override void Build()
    {
        var panel = Object.Add(new SystemDialog(alert.Title, Width) { Escaped = () => Close(false) }).Panel;

        // Alerts also carry what a server has sent, which must not be read as tags.
        panel.Title.Rich = false;
        var text = panel.Add(new Label(alert.Message, Lettering.Body with { Size = 0.5f, LineHeight = 1.3f })
        {
            Rich = false,
            Wraps = true,
            MaxWidth = panel.InnerWidth,
            MaxHeight = TallestText,
        });
        var textHeight = Math.Max(text.Bounds.Height, ShortestText) + Gap;
        panel.Size = new(Width, textHeight + ButtonHeight + FrameHeight + Gap / 2);
        text.Y = panel.Top - textHeight / 2;

        var buttons = panel.Add(new Stack(Axis.Horizontal, 0.3f) { Y = panel.Bottom + ButtonHeight / 2 });
        if (alert.NegativeButton.Length > 0)
        {
            buttons.Add(new TextButton(alert.NegativeButton, ButtonColor.Blue, ButtonWidth) { Clicked = () => Close(false) });
        }

        buttons.Add(new TextButton(alert.PositiveButton, ButtonColor.Green, ButtonWidth) { Clicked = () => Close(true) });
        buttons.Arrange();
    }

    protected override void Start() => ZNSoundHelper.Play("popup_in");

    // However the box goes, the alerts behind it must not wait for ever.
    protected override void OnDestroy() => alert.Answer(answer);

    void Close(bool isPositive)
    {
        answer = isPositive;
        ZNSoundHelper.Play("popup_out");
        Object.Destroy();
    }
}
