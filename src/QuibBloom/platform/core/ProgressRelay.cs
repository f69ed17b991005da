namespace QorvPlatform;

/// <summary>A progress receiver that is called at once; <see cref="Progress{T}"/> would report a frame late.</summary>
public sealed class ProgressRelay(Action<float> report) : IProgress<float>
{
    /// <summary>The receiver for piece <paramref name="index"/> of <paramref name="count"/> equal pieces of the whole.</summary>
    public static ProgressRelay Slice(IProgress<float>? whole, int index, int count) =>
        new(value => whole?.Report((index + value) / count));

    public void Report(float value) => report(value);
}
