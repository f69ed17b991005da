namespace QuibBloom;

/// <summary>A number chosen by dragging a knob, or by a press anywhere on its groove.</summary>
public sealed class Slider : TouchArea
{
    const float KnobSize = 0.85f;
    const float GrooveHeight = 0.5f;
    const float Rim = 0.08f;

    readonly Sprite fill = new("bar-fill") { Pivot = new(0, 0.5f) };
    readonly Sprite knob = new("knob") { Width = KnobSize };

    /// <param name="width">From end to end.</param>
    /// <param name="min">The value at the left end.</param>
    /// <param name="max">The value at the right end.</param>
    /// <param name="step">Values lie this far apart; 0 allows any.</param>
    public Slider(float width, float min = 0, float max = 1, float step = 0) : base(new(width, KnobSize))
    {
        (Min, Max) = (min, max);
        Step = step;
        fill.X = Rim - width / 2;
        Children.Add([new Sprite("bar") { Size = new(width, GrooveHeight) }, fill, knob]);
        Pressed = Dragged = Follow;
        Value = min;
    }

    public float Min { get; }
    public float Max { get; }
    public float Step { get; }

    public Action<float>? Changed { get; set; }

    public float Value
    {
        get;
        set
        {
            field = Math.Clamp(Step > 0 ? Min + MathF.Round((value - Min) / Step) * Step : value, Min, Max);
            knob.X = ((Max > Min ? (field - Min) / (Max - Min) : 0) - 0.5f) * Travel;
            fill.Size = new(knob.X - fill.X, GrooveHeight - 2 * Rim);
        }
    }

    float Travel => Size.X - KnobSize;

    void Follow(Vector2 point)
    {
        var before = Value;
        Value = float.Lerp(Min, Max, ToLocal(point).X / Travel + 0.5f);
        if (Value != before)
        {
            Changed?.Invoke(Value);
        }
    }
}
