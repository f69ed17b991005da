namespace Engine;

// Tweens of anything that is not a property of a scene object. Give them a Target so that they end with it.
public abstract partial class Tween
{
    public static Tween<float> Value(float from, float to, float seconds, Action<float> set) => To(() => from, set, to, seconds);

    public static Tween<Vector2> Value(Vector2 from, Vector2 to, float seconds, Action<Vector2> set) =>
        To(() => from, set, to, seconds);

    public static Tween<Color> Value(Color from, Color to, float seconds, Action<Color> set) => To(() => from, set, to, seconds);

    /// <summary>Counts through whole numbers, exactly even where a float has too few digits.</summary>
    public static Tween<int> Count(int from, int to, float seconds, Action<int> set) =>
        new(() => from, set, to, seconds, (a, b, t) => (int)Math.Round(a + ((double)b - a) * t), (a, b) => a + b);

    /// <summary>Tweens from whatever <paramref name="get"/> answers when the tween starts.</summary>
    public static Tween<float> To(Func<float> get, Action<float> set, float to, float seconds) =>
        new(get, set, to, seconds, (a, b, t) => t == 1 ? b : a + (b - a) * t, (a, b) => a + b);

    public static Tween<Vector2> To(Func<Vector2> get, Action<Vector2> set, Vector2 to, float seconds) =>
        new(get, set, to, seconds, (a, b, t) => t == 1 ? b : a + (b - a) * t, (a, b) => a + b);

    public static Tween<Color> To(Func<Color> get, Action<Color> set, Color to, float seconds) =>
        new(get, set, to, seconds, Color.Lerp, (a, b) => new Color(a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A));

    /// <summary>A call that can be killed, paused and tied to a target like any tween.</summary>
    public static Sequence After(float seconds, Action call) => new Sequence().Wait(seconds).Then(call);
}
