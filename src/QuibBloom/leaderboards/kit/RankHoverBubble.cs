using QorvPlatform.Tessar.Ui;

namespace QorvPlatform.Strevik.Template;

/// <summary>Offers the team of a tapped row.</summary>
public sealed class HoverBubble : HoverBubbleBase
{
    readonly TextButton button = new("View Team", ButtonColor.Blue, 3.4f, ButtonSize.Small) { Sound = "Strevik_button_click" };

    public event Action<object?>? OnClickBubble;

    public object? Data { get; set; }

    protected override Blockers Blockers => UIBlocker.All;

    protected override float LastAlpha => 1;

    public void ShowWithData(object? data = null) => ShowWithData(Vector2.Zero, data);

    public void ShowWithData(Vector2 pos, object? data = null)
    {
        Data = data;
        Show(pos);
    }

    public void Show(Vector2 pos = default)
    {
        Init(pos);
        DoAppear();
    }

    public void HideImmediatly() => PutAway();

    protected override void Build()
    {
        base.Build();
        rows.Add(button).Clicked = OnClick;
    }

    // It is still there for a moment after a click, and a second one would have nothing to report.
    void OnClick()
    {
        Hide();
        if (Data != null)
        {
            OnClickBubble?.Invoke(Data);
        }

        Data = null;
    }
}
