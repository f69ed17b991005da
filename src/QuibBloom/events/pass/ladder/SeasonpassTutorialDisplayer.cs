namespace QuibBloom;

/// <summary>The speech bubble that explains the pass. It grows out of its origin, which is under the button that asks.</summary>
public sealed class SeasonpassTutorialDisplayer : SceneObject
{
    static readonly Vector2 BubbleSize = new(9.4f, 3.2f);

    public readonly Label text = new("", Lettering.Body with { Size = 0.58f, Fill = Palette.DarkInk }) { MaxWidth = 8.2f };

    public SeasonpassTutorialDisplayer()
    {
        var bubble = Add(new Sprite("speech") { Size = BubbleSize, Position = new(BubbleSize.X / 2 - 0.75f, -1.9f) });
        bubble.Add(text).Y = 0.06f;
        Add(new Sprite("speech-tail") { Position = new(0.15f, -0.24f), Rotation = 180 });
    }

    public void HideImmediately()
    {
        this.KillTweens();
        Zoom = Alpha = 0;
    }

    public void Show()
    {
        this.KillTweens();
        this.ScaleTo(1, 0.4f).Ease(Ease.OutBack);
        this.FadeTo(1, 0.3f);
    }

    public void Hide()
    {
        this.KillTweens();
        this.ScaleTo(0, 0.1f);
        this.FadeTo(0, 0.1f);
    }
}
