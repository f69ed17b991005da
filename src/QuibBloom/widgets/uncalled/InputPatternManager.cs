/*
 * Builds a string of digits from the InputManager events and runs the action registered for it. A
 * press on a spot starts the string, drags onto other spots add to it, and a release on a spot
 * looks it up in the map. A press off the spots sets patternIndex to NoCell, which makes the drags
 * and release after it do nothing.
 */
namespace QuibBloom;

/// <summary>
/// Recognises strokes over nine spots of the window, as on a phone's lock screen. They are numbered like a number pad,
/// so "159" runs from the bottom left to the top right.
/// </summary>
public sealed class InputPatternManager : SingletonComponent<InputPatternManager>
{
    const int NoCell = -1;

    readonly Dictionary<string, Action> map = [];
    int patternIndex = NoCell;
    string pattern = "";

    /// <summary>A pattern that is taken keeps its action.</summary>
    public static void RegisterPattern(string pattern, Action? callback)
    {
        if (AreValid(pattern, callback))
        {
            Instance.map.TryAdd(pattern, callback!);
        }
    }

    public static void UnRegisterPattern(string pattern, Action? callback)
    {
        // The callback must be the registered one, so a caller whose registration was refused
        // cannot drop another's.
        if (AreValid(pattern, callback) && Instance.map.GetValueOrDefault(pattern) == callback)
        {
            Instance.map.Remove(pattern);
        }
    }

    protected override void Start()
    {
        InputManager.Install();
        InputManager.onMouseDown += OnPress;
        InputManager.onMouseDrag += OnDrag;
        InputManager.onMouseUp += OnRelease;
    }

    protected override void OnDestroy()
    {
        InputManager.onMouseDown -= OnPress;
        InputManager.onMouseDrag -= OnDrag;
        InputManager.onMouseUp -= OnRelease;
    }

    static bool AreValid(string pattern, Action? callback)
    {
        Debugger.Assert(!string.IsNullOrEmpty(pattern));
        Debugger.Assert(callback != null);
        return !string.IsNullOrEmpty(pattern) && callback != null;
    }

    /// <summary>
    /// In a window of 9 by 18 units the spots are 3 and 6 apart and reach 1.35. The point (2.5,
    /// 5.2) rounds to (1, 1), lies 0.94 from that spot and gives 5 + 1 + 3 = 9; (1.6, 0) is 1.4
    /// from spot 6 and gives NoCell.
    /// </summary>
    static int CellAt(Vector2 pixel)
    {
        var point = View.ToWorld(pixel);
        var pitch = View.Window.Size / 3;
        var cell = Vector2.Clamp(Vector2.Round(point / pitch), -Vector2.One, Vector2.One);
        var reach = (View.Window.Width + View.Window.Height) / 20;
        return Vector2.Distance(point, cell * pitch) < reach ? 5 + (int)cell.X + 3 * (int)cell.Y : NoCell;
    }

    void OnPress(Vector2 pixel)
    {
        patternIndex = CellAt(pixel);
        pattern = patternIndex == NoCell ? pattern : $"{patternIndex}";
    }

    void OnDrag(Vector2 pixel)
    {
        // Gaps between spots are passed over and a spot counts once per visit, so going 1, 2, 1
        // gives "121".
        if (patternIndex != NoCell && CellAt(pixel) is not NoCell and var cell && cell != patternIndex)
        {
            patternIndex = cell;
            pattern += cell;
        }
    }

    void OnRelease(Vector2 pixel)
    {
        if (patternIndex != NoCell && CellAt(pixel) != NoCell)
        {
            map.GetValueOrDefault(pattern)?.Invoke();
        }
    }
}
