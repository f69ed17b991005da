namespace QuibBloom;

/// <summary>The toast: a short message over everything that takes no taps. A new one replaces the one that shows.</summary>
public sealed class MessageBoxAnim : Component
{
    const float FadeSeconds = 0.2f;
    const float TextWidth = 8.6f;

    static readonly Vector2 Padding = new(1.2f, 0.7f);
    static MessageBoxAnim? instance;

    readonly Sprite plate = new("toast");
    readonly Label messageText = new("", Lettering.Counter) { MaxWidth = TextWidth, Wraps = true };

    public static bool isShowing => instance is { IsRunning: true };

    /// <param name="message">Wrapped when it is long.</param>
    /// <param name="durationMilliseconds">How long it stands between its fades.</param>
    /// <param name="y">Pixels of the art above the middle of the screen.</param>
    public static void Show(string message, int durationMilliseconds = 2500, float y = 0)
    {
        instance ??= World.Keep(new SceneObject("Toast") { Order = Layer.Lock + 1 }).AddComponent<MessageBoxAnim>();
        instance.Object.Y = y / Art.PixelsPerUnit;
        instance.Say(message, durationMilliseconds / 1000f);
    }

    protected override void Build() => Object.Children.Add([plate, messageText]);

    void Say(string message, float seconds)
    {
        StopAllRoutines();
        messageText.Text = message;
        plate.Size = messageText.Bounds.Size + Padding;
        Object.Active = true;
        StartRoutine(PopInAndOut(seconds));
    }

    IEnumerator PopInAndOut(float seconds)
    {
        yield return Motion.Over(FadeSeconds, share => Pose(alpha: share, swell: 0.05f, share));
        yield return Wait.Seconds(seconds);
        yield return Motion.Over(FadeSeconds, share => Pose(alpha: 1 - share, swell: 0.1f, share));
        Object.Active = false;
    }

    void Pose(float alpha, float swell, float share) =>
        (Object.Alpha, Object.Zoom) = (alpha, 1 + swell * MathF.Sin(share * MathF.PI));
}
