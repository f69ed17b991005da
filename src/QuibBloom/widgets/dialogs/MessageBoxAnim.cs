namespace QuibBloom;

/// <summary>The toast: a short message over everything that takes no taps. Each call shows one of its own.</summary>
[Template(Name)]
public sealed class MessageBoxAnim : Recycler
{
    public const string Name = "Tessar_MessageBoxAnim";

    const float FadeSeconds = 0.2f;
    const float TextWidth = 7.2f;
    const float FromTop = 1.2f;

    static readonly Vector2 Padding = new(1, 0.55f);

    /// <summary>Covers a panel's title, of which half would look broken.</summary>
    static readonly Vector2 SmallestPlate = new(4.6f, 1.3f);

    readonly SceneObject scaleRoot = new("ScaleRoot");
    readonly Sprite plate = new("toast");
    readonly Label messageText = new("", Lettering.Counter with { Size = 0.5f, LineHeight = 1.08f })
    {
        MaxWidth = TextWidth,
        Wraps = true,
    };
    readonly Sprite inboxIcon = new("heart-post") { Height = 1.1f };

    float place;

    /// <summary>From a <see cref="Show"/> until a toast has gone.</summary>
    public static bool isShowing { get; private set; }

    static SceneObject Home => field ??= World.Keep(new SceneObject("Toast") { Order = Layer.Lock + 1 });

    /// <param name="message">Wrapped when it is long.</param>
    /// <param name="durationMilliseconds">How long it stands between its fades.</param>
    /// <param name="y">Pixels of the art above the middle of the screen. With 0 it hangs at the top, clear of buttons.</param>
    /// <param name="daily">Puts the post's envelope on it.</param>
    public static void Show(string message, int durationMilliseconds = 2500, float y = 0, bool daily = false)
    {
        isShowing = true;
        var earlier = Home.GetAll<MessageBoxAnim>().ToList();
        var toast = Pool.GetItem<MessageBoxAnim>(Name, Home)!;
        toast.Say(message, y / Art.PixelsPerUnit, daily);
        toast.StartRoutine(toast.PopInAndOut(durationMilliseconds / 1000f));

        // A longer message would peep out around a shorter one.
        earlier.FindAll(other => other.place == toast.place).ForEach(other => other.scaleRoot.Active = false);
    }

    protected override void Build() => Object.Add(scaleRoot).Children.Add([plate, messageText, inboxIcon]);

    void Say(string message, float y, bool daily)
    {
        messageText.Text = message;
        plate.Size = Vector2.Max(messageText.Bounds.Size + Padding, SmallestPlate);
        inboxIcon.Active = daily;
        inboxIcon.Y = -plate.Height / 2 - 0.2f;
        place = y;
        scaleRoot.Y = y != 0 ? y : View.Height / 2 - SafeArea.NotchHeightInUnit() - Math.Max(FromTop, plate.Height / 2);
        scaleRoot.Active = true;
    }

    IEnumerator PopInAndOut(float seconds)
    {
        yield return Motion.Over(FadeSeconds, share => Pose(alpha: share, swell: 0.05f, share));
        yield return Wait.Seconds(seconds);
        yield return Motion.Over(FadeSeconds, share => Pose(alpha: 1 - share, swell: 0.1f, share));
        isShowing = false;
        Pool.AbandonImmediate(Object);
    }

    void Pose(float alpha, float swell, float share)
    {
        scaleRoot.Alpha = alpha;
        scaleRoot.Zoom = 1 + swell * MathF.Sin(share * MathF.PI);
    }
}
