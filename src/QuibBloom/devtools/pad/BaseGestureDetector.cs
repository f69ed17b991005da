namespace QorvModule.CheatPad;

/// <summary>Calls back once for each hold that lasts long enough.</summary>
public abstract class BaseGestureDetector : Component
{
    public float gestureSecond = 0.5f;
    public Action? onGestureAccepted;

    int heldSteps;
    bool gestureAccepted;

    // Counted in steps, since a sum of sixtieths passes half a second one step early.
    float gestureElapsed => (float)heldSteps / Time.StepsPerSecond;

    protected abstract bool HasGestureInput();

    protected override void Update()
    {
        heldSteps = HasGestureInput() ? heldSteps + 1 : 0;
        var wasAccepted = gestureAccepted;
        gestureAccepted = gestureElapsed > gestureSecond;
        if (gestureAccepted && !wasAccepted)
        {
            onGestureAccepted?.Invoke();
        }
    }
}

public sealed class MultiTouchGestureDetector : BaseGestureDetector
{
    /// <summary>It takes more fingers than this.</summary>
    public int gestureTouchCount = 2;

    protected override bool HasGestureInput() => Input.TouchCount > gestureTouchCount;
}

public sealed class RightClickGestureDetector : BaseGestureDetector
{
    protected override bool HasGestureInput() => Input.IsSecondaryDown;
}
