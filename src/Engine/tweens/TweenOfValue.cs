namespace Engine;

/// <summary>
/// Carries one value to a goal. The start is read when the tween starts, so that it follows on from what came before.
/// </summary>
public sealed class Tween<T> : Tween where T : struct
{
    readonly Func<T> get;
    readonly Action<T> set;
    readonly Func<T, T, T> add;
    readonly T given;
    Func<T, T, float, T> mix;
    T origin;
    T goal;
    bool isRelative;
    bool isReversed;
    bool hasEnds;
    T? fixedStart;

    internal Tween(Func<T> get, Action<T> set, T to, float seconds, Func<T, T, float, T> mix, Func<T, T, T> add)
        : base(seconds, Ease.OutQuad)
    {
        this.get = get;
        this.set = set;
        given = to;
        this.mix = mix;
        this.add = add;
    }

    /// <summary>Takes the given value as a distance from the start.</summary>
    public Tween<T> Relative()
    {
        isRelative = true;
        return Snap();
    }

    /// <summary>
    /// Plays from the given value to the present one. It jumps there at once, so nothing flashes during a delay.
    /// </summary>
    public Tween<T> From()
    {
        fixedStart = get();
        isReversed = true;
        return Snap();
    }

    /// <summary>Starts from this value, and jumps there at once.</summary>
    public Tween<T> From(T start)
    {
        fixedStart = start;
        return Snap();
    }

    /// <summary>Replaces the straight way between the two ends.</summary>
    internal Tween<T> Along(Func<T, T, float, T> way)
    {
        mix = way;
        return this;
    }

    private protected override void Apply(double position, bool notifyInner)
    {
        if (!hasEnds)
        {
            FixEnds(get());
        }

        set(mix(origin, goal, Eased(position)));
    }

    Tween<T> Snap()
    {
        if (fixedStart is { } start && !IsOrphan)
        {
            FixEnds(start);
            set(origin);
        }

        return this;
    }

    void FixEnds(T present)
    {
        var other = isRelative ? add(present, given) : given;
        (origin, goal) = isReversed ? (other, present) : (present, other);
        hasEnds = true;
    }
}
