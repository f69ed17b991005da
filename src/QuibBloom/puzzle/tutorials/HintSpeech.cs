namespace QuibBloom;

/// <summary>A quib and its speech bubble, which grows with the text.</summary>
sealed class HintSpeech : SceneObject
{
    const float Width = 7.7f;
    const float Padding = 1.25f;
    const float LeastHeight = 2.3f;
    const float Shift = 1.3f;

    static readonly TextStyle Plain = Lettering.Body with { Size = 0.6f };

    readonly Sprite bubble = new("speech") { X = Shift };
    readonly Label text = new("", Plain) { Position = new(Shift, 0.06f), MaxWidth = Width - 1 };
    readonly Sprite tail = new("speech-tail") { Position = new(Shift - Width / 2 - 0.08f, -0.1f), Rotation = -90 };
    readonly Sprite speaker = new("quib-wave") { Width = 2.7f, Position = new(-4.05f, 0.1f) };
    readonly Sprite tapMark = new("btn-small-green") { Zoom = 0.7f, Children = { new Sprite("icon-play") { Y = 0.09f } } };
    readonly Sprite lookMark = new("tutorial-arrow") { Width = 0.55f };

    public HintSpeech() => Children.Add([speaker, bubble, tail, text, tapMark, lookMark]);

    public float Height => bubble.Height;

    /// <summary>Sets the lines further apart, for a text with a large one among them.</summary>
    public bool IsAiry
    {
        set => text.Style = value ? Plain with { LineHeight = 1.55f } : Plain;
    }

    /// <param name="point">In the world.</param>
    public bool Covers(Vector2 point) => Extent.Transform(WorldMatrix).Contains(point);

    /// <param name="message">What the quib says.</param>
    /// <param name="asksForTap">Shows a button on the corner; else a small arrow that sends the eye to the board.</param>
    /// <param name="towards">The target, as seen from here.</param>
    public void Say(string message, bool asksForTap, Vector2 towards)
    {
        text.Text = message;
        bubble.Size = new(Width, Math.Max(LeastHeight, text.Bounds.Height + Padding));
        tapMark.Active = asksForTap;
        lookMark.Active = !asksForTap;
        tapMark.Position = lookMark.Position = new(Shift + Width / 2 - 0.75f, 0.12f - Height / 2);
        lookMark.Rotation = towards.Y > 0 ? 180 : 0;
    }
}
