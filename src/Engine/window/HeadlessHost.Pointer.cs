namespace Engine;

// The virtual mouse. Points are in the world; each call takes at least one step.
public sealed partial class HeadlessHost
{
    public void Press(Vector2 point) => Send(Input.Happening.Press, point);

    public void Move(Vector2 point) => Send(Input.Happening.Move, point);

    public void Release(Vector2 point) => Send(Input.Happening.Release, point);

    public void PressSecondary(Vector2 point) => Send(Input.Happening.SecondaryPress, point);

    public void ReleaseSecondary(Vector2 point) => Send(Input.Happening.SecondaryRelease, point);

    public void RestFingers(int count)
    {
        Input.TouchCount = count;
        Step();
    }

    public void Wheel(Vector2 point, float notches) => Send(Input.Happening.Wheel, point, notches);

    public void Click(Vector2 point)
    {
        Press(point);
        Release(point);
    }

    /// <summary>Clicks the object's middle, whatever lies on top there.</summary>
    public void Click(SceneObject target) => Click(target.ToWorld(target.Extent.Center));

    /// <summary>Waits until a player could tap the button of that name or caption, and taps it.</summary>
    public void Click(string nameOrCaption, double seconds = 10)
    {
        Until(() => Screen.Tappable(nameOrCaption) != null, seconds, $"'{nameOrCaption}' can be tapped");
        Click(Screen.Tappable(nameOrCaption)!);
    }

    public void Drag(Vector2 from, Vector2 to, int steps = 10)
    {
        Press(from);
        for (var i = 1; i <= steps; i++)
        {
            Move(Vector2.Lerp(from, to, (float)i / steps));
        }

        Release(to);
    }

    void Send(Input.Happening kind, Vector2 point, float notches = 0)
    {
        Input.Report(kind, point, notches);
        Step();
    }
}
