namespace QuibBloom;

/// <summary>Conversions, look-ups and pops that several screens share.</summary>
public static class Extensions
{
    const double MegabytesPerByte = 9.537e-7;
    const float PopSeconds = 0.25f;
    const float PopOvershoot = 1.2f;

    static readonly (float Scale, float Seconds)[] PunchSteps = [(1.1f, 0.12f), (0.94f, 0.08f), (1.03f, 0.06f), (1, 0.06f)];

    public static int ToMegaSize(this long number) => (int)(number * MegabytesPerByte);

    public static int ToMilliseconds(this float valueInSecond) => (int)(valueInSecond * 1000);

    /// <summary>The top object of the screen that this one is part of; null when it is not in the world.</summary>
    public static SceneObject? GetParentCanvas(this SceneObject obj) =>
        obj.Parent == World.Root ? obj : obj.Parent?.GetParentCanvas();

    public static T? GetComponentInParentRecursive<T>(this SceneObject obj) where T : class => obj.GetInParents<T>();

    public static Vector2 GetLocalPositionInCanvas(this SceneObject? obj) =>
        obj?.GetParentCanvas()?.ToLocal(obj.WorldPosition) ?? Vector2.Zero;

    /// <summary>The object itself if it covers a rectangle, and null if it only groups others.</summary>
    public static SceneObject? GetRectTransform(this SceneObject obj) => obj.Bounds.IsEmpty ? null : obj;

    /// <summary>
    /// Waits for the task, but no longer than that many real seconds; the task itself runs on.
    /// One that fails is logged and counts as never having ended.
    /// </summary>
    public static async Task SetMaxTime(this Task task, float maxTimeSecond, Action? callbackAtMaxTime = null)
    {
        task.Forget();
        var limit = Wait.RealSeconds(maxTimeSecond);
        await Frame.Until(() => task.IsCompletedSuccessfully || limit.IsDone);
        if (!task.IsCompletedSuccessfully)
        {
            callbackAtMaxTime?.Invoke();
        }
    }

    public static Tween CustomShrink(this SceneObject obj, float duration = PopSeconds) =>
        obj.ScaleTo(0, duration).Ease(Ease.InBack, PopOvershoot);

    public static Tween CustomEnlarge(this SceneObject obj, Vector2 targetScale) =>
        obj.ScaleTo(targetScale, PopSeconds).From(Vector2.Zero).Ease(Ease.OutBack, PopOvershoot);

    public static Sequence CustomPunchScale(this SceneObject obj) => obj.CustomPunchScale(obj.Scale);

    public static Sequence CustomPunchScale(this SceneObject obj, Vector2 orgScale) => PunchSteps.Aggregate(
        new Sequence(), (punch, step) => punch.Append(obj.ScaleTo(orgScale * step.Scale, step.Seconds).Ease(Ease.Linear)));
}
