namespace QorvModule;

/// <summary>Bounds for counts and shares. The lower one is tried first, so crossed bounds never throw.</summary>
public static class DecimalExt
{
    public static int Clamp(this int value, int min, int max) => ComparableExtension.Clamp(value, min, max);

    /// <summary>Leaves NaN as it is, which <see cref="float.CompareTo(float)"/> would put below every bound.</summary>
    public static float Clamp(this float value, float min, float max) => value < min ? min : value > max ? max : value;
}
