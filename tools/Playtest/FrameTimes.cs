namespace Playtest;

/// <summary>How long the frames took once loading was over. It is a report, never a verdict: machines differ.</summary>
sealed class FrameTimes
{
    const double SlowMilliseconds = 33;

    readonly List<(double Milliseconds, string? Where)> frames = new(capacity: 100_000);
    int ignoredUntil;

    public FrameTimes(WindowHost host) => host.FrameShown += time =>
    {
        if (IsCounting && Time.FrameCount > ignoredUntil)
        {
            frames.Add((time.TotalMilliseconds, (Scene.currentPopup ?? Scene.currentScene)?.Name));
        }
    };

    public bool IsCounting { get; set; }

    /// <summary>Leaves out frames that this tool makes slow, by taking a picture or resizing the window.</summary>
    public void Ignore(int count) => ignoredUntil = Time.FrameCount + count;

    public override string ToString()
    {
        var sorted = frames.Select(frame => frame.Milliseconds).Order().ToList();
        var slow = frames.Where(frame => frame.Milliseconds > SlowMilliseconds).ToList();
        return sorted.Count == 0
            ? "No frames after loading."
            : $"{sorted.Count} frames: median {sorted[sorted.Count / 2]:0.0} ms, 99 % {sorted[sorted.Count * 99 / 100]:0.0} ms, "
              + $"worst {sorted[^1]:0.0} ms, {slow.Count} over {SlowMilliseconds} ms"
              + string.Concat(slow.Take(12).Select(frame => $"\n  {frame.Milliseconds:0} ms in {frame.Where}"));
    }
}
