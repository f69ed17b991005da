namespace QuibBloom;

/// <summary>A point on a damped spring. Unlike a tween it can be kicked or given a new goal at any moment.</summary>
internal struct Spring(float stiffness, float damping)
{
    const float Stillness = 1e-5f;

    public Vector2 Value;
    public Vector2 Speed;

    public readonly bool IsStill => Value.LengthSquared() < Stillness && Speed.LengthSquared() < Stillness * stiffness;

    public Vector2 Step(Vector2 goal = default)
    {
        Speed += ((goal - Value) * stiffness - Speed * damping) * Time.UnscaledDelta;
        return Value += Speed * Time.UnscaledDelta;
    }
}
