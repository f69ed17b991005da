/*
 * Turns the engine's press signal and pointer state into down, press, drag and up events. A press
 * sets buttonDown and the position; from then on Update polls the pointer until it is released.
 * While Time.Scale is 0 nothing is raised, and a release in that time is reported by the first
 * Update after it.
 */
namespace QuibBloom;

/// <summary>The pointer, wherever it is, and the back key as static events. Positions are window pixels.</summary>
public sealed class InputManager : SingletonComponent<InputManager>
{
    public static float timeEscapeInterval = 0.6f;

    bool buttonDown;
    Vector2 mousePosition;
    /// <summary>
    /// So far back that the first use of the back key passes the interval test.
    /// </summary>
    double timeEscape = double.MinValue;

    public static event Action<Vector2>? onMouseDown;
    public static event Action<Vector2>? onMouseUp;

    /// <summary>Each step while the button is down, with the position of the step before.</summary>
    public static event Action<Vector2>? onMousePress;

    public static event Action<Vector2>? onMouseDrag;
    public static event Action? onEscape;

    protected override void OnEnable()
    {
        Input.AnyPress += OnPress;
        Input.BackPressed += OnBack;
    }

    protected override void OnDisable()
    {
        Input.AnyPress -= OnPress;
        Input.BackPressed -= OnBack;
    }

    protected override void Update()
    {
        if (!buttonDown || Time.Scale <= 0)
        {
            return;
        }

        var before = mousePosition;
        mousePosition = View.ToPixels(Input.Pointer);
        buttonDown = Input.IsDown;
        // A step that both moves and releases raises only onMouseUp, with the new position.
        if (!buttonDown)
        {
            onMouseUp?.Invoke(mousePosition);
            return;
        }

        onMousePress?.Invoke(before);
        if (before != mousePosition)
        {
            onMouseDrag?.Invoke(mousePosition);
        }
    }

    void OnPress(Vector2 world)
    {
        if (!buttonDown && Time.Scale > 0)
        {
            buttonDown = true;
            mousePosition = View.ToPixels(world);
            onMouseDown?.Invoke(mousePosition);
        }
    }

    void OnBack()
    {
        // A refused press does not restart the wait: after one taken at 0, one at 0.5 is dropped
        // and one at 0.7 passes.
        if (Time.Scale > 0 && Time.Now - timeEscape > timeEscapeInterval)
        {
            timeEscape = Time.Now;
            onEscape?.Invoke();
        }
    }
}
