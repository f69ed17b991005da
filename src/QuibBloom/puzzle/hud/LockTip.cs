namespace QuibBloom;

/// <summary>A few words that pop up over a button, stay clear of the walls and go by themselves.</summary>
internal sealed class LockTip : SceneObject
{
    const float Above = 0.4f;
    const float Seconds = 1.5f;

    static readonly Vector2 Size = new(4.7f, 1);

    public LockTip(string text, Vector2 button)
    {
        var edge = (View.Width - Size.X) / 2;
        var middle = new Vector2(Math.Clamp(button.X, -edge, edge) - button.X, 0.7f);
        Position = button + new Vector2(0, Above);
        Add(new Sprite("speech") { Size = Size / 0.7f, Zoom = 0.7f, Position = middle });
        Add(new Sprite("speech-tail") { Zoom = 0.7f, Y = middle.Y - Size.Y / 2 + 0.06f });
        Add(new Label(text, Lettering.Body with { Size = 0.48f }) { Position = middle + new Vector2(0, 0.04f), MaxWidth = 4.1f });
        this.ScaleTo(1, 0.22f).From(new Vector2(0.3f)).Ease(Ease.OutBack);
        this.FadeTo(0, 0.2f).Delay(Seconds).Then(Destroy);
    }
}
