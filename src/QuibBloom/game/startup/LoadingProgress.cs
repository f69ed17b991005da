namespace QuibBloom;

/// <summary>
/// How far the start-up has come: four kinds of work that run side by side, each weighted by what it usually takes.
/// </summary>
public sealed class LoadingProgress
{
    public Share Platform { get; } = new();

    public Share Director { get; } = new();

    public Share Pictures { get; } = new();

    public Share Scenes { get; } = new();

    public float Total => 0.2f * Platform.Value + 0.2f * Director.Value + 0.45f * Pictures.Value + 0.15f * Scenes.Value;

    /// <summary>From 0 to 1. It never goes back, in whatever order workers report.</summary>
    public sealed class Share : IProgress<float>
    {
        public float Value { get; private set; }

        public void Report(float value) => Value = Math.Clamp(value, Value, 1);
    }
}
