namespace Engine;

/// <summary>A touch area whose children give way under a press and spring back. Its own scale stays free for tweens.</summary>
public class Button : TouchArea
{
    const float PressedScale = 0.94f;
    const float HoveredScale = 1.03f;
    const float Stiffness = 900;
    const float Damping = 26;

    float squeeze = 1;
    float speed;

    public Button(Vector2 size = default) : base(size) => Components.Add(new Ticker(Spring));

    internal override Matrix3x2 DrawMatrix => squeeze == 1
        ? LocalMatrix
        : Matrix3x2.CreateScale(squeeze, Bounds.Center) * LocalMatrix;

    void Spring()
    {
        var goal = !Interactable ? 1 : IsPressed && Covers(Input.Pointer) ? PressedScale : Input.Under == this ? HoveredScale : 1;
        speed += ((goal - squeeze) * Stiffness - speed * Damping) * Time.UnscaledDelta;
        squeeze += speed * Time.UnscaledDelta;
        if (Math.Abs(goal - squeeze) < 0.001f && Math.Abs(speed) < 0.02f)
        {
            squeeze = goal;
            speed = 0;
        }
    }
}
