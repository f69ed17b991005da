namespace Engine;

/// <summary>Something that a routine can yield to pause until it is done.</summary>
public interface IWait
{
    bool IsDone { get; }
}

/// <summary>The usual pauses of a routine. It can also yield null (one frame), another routine or a task.</summary>
public static class Wait
{
    // Sixty steps must count as a full second in spite of rounding.
    const double Slack = 1e-4;

    /// <summary>Resumes in this same frame, after the late updates.</summary>
    public static readonly IWait EndOfFrame = Until(() => true);

    public static IWait Seconds(double seconds)
    {
        var end = Time.Now + seconds - Slack;
        return Until(() => Time.Now >= end);
    }

    /// <summary>Goes on whatever <see cref="Time.Scale"/> is.</summary>
    public static IWait RealSeconds(double seconds)
    {
        var end = Time.RealSinceStart + seconds - Slack;
        return Until(() => Time.RealSinceStart >= end);
    }

    public static IWait Until(Func<bool> condition) => new Condition(condition);

    public static IWait While(Func<bool> condition) => Until(() => !condition());

    sealed class Condition(Func<bool> holds) : IWait
    {
        public bool IsDone => holds();
    }
}
