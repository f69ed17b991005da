/*
 * Moves shadows whenever IsDown differs from wasDown, with one routine per shadow. Awake records
 * each full distance in baseDistances, and both directions scale that vector, so it must be filled
 * before the first change. downTweens and upTweens list the shadows with a routine under way.
 */
namespace QuibBloom;

/// <summary>Marks its object as a drop shadow; the object's position is how far the shadow falls.</summary>
public sealed class DropShadow : Component;

/// <summary>Presses a control's drop shadows flat while it is held under the pointer, and lets them grow back.</summary>
public sealed class SelectableEffectShadow : Component
{
    static readonly ColorBlock Usual = new();

    readonly Dictionary<SceneObject, Vector2> baseDistances = [];
    readonly List<SceneObject> downTweens = [];
    readonly List<SceneObject> upTweens = [];
    bool wasDown;

    public TouchArea? SelectableTarget => Object as TouchArea;

    /// <summary>
    /// Looked up once and kept, so shadows added later are not seen.
    /// </summary>
    public SceneObject[] Shadows => field ??= [.. Object.GetAll<DropShadow>().Select(shadow => shadow.Object)];

    bool IsDown => SelectableTarget is { IsPressed: true, IsHovered: true };

    float FadeDuration => ((Object as ButtonGraphics)?.Colors ?? Usual).FadeDuration;

    public void ResetDistance()
    {
        foreach (var (shadow, distance) in baseDistances)
        {
            shadow.Position = distance;
        }
    }

    protected override void Awake() => Array.ForEach(Shadows, shadow => baseDistances[shadow] = shadow.Position);

    protected override void OnEnable()
    {
        wasDown = false;
        // A routine cut off midway never reaches its Remove, and its shadow would then be refused
        // for good.
        downTweens.Clear();
        upTweens.Clear();
        ResetDistance();
    }

    protected override void Update()
    {
        if (wasDown != IsDown)
        {
            wasDown = IsDown;
            Array.ForEach(Shadows, shadow => StartRoutine(wasDown ? CoDown(shadow) : CoUp(shadow)));
        }
    }

    /// <summary>
    /// The share of the distance still left also scales the time: at half distance, with a fade of
    /// 0.1, the run lasts 0.05.
    /// </summary>
    IEnumerator CoDown(SceneObject shadow) => Move(
        shadow, downTweens, ShareOf(shadow), () => IsDown && (shadow.X > 0 || shadow.Y > 0), done => 1 - done);

    IEnumerator CoUp(SceneObject shadow) => Move(
        shadow, upTweens, 1 - ShareOf(shadow), () => !IsDown && shadow.Position != baseDistances[shadow], done => done);

    float ShareOf(SceneObject shadow) => shadow.Position.Length() / baseDistances[shadow].Length();

    IEnumerator Move(SceneObject shadow, List<SceneObject> running, float way, Func<bool> goesOn, Func<float, float> shareAt)
    {
        // A routine still listed has not yet stopped for the last change; if the state is back by
        // its next step, it goes on and no second one is needed.
        if (running.Contains(shadow))
        {
            yield break;
        }

        running.Add(shadow);
        for (var elapsed = Time.Delta; goesOn(); elapsed += Time.Delta)
        {
            // The end test comes first, so a way of 0 gives 1 without dividing. The last step
            // lands exactly on the end value, which makes goesOn false.
            shadow.Position = baseDistances[shadow] * shareAt(elapsed >= way * FadeDuration ? 1 : elapsed / (way * FadeDuration));
            yield return null;
        }

        running.Remove(shadow);
    }
}
