using StandIn;

namespace Tests;

/// <summary>A line between game and stand-in whose answers take as long as the test says, in game time.</summary>
sealed class SlowLine
{
    /// <summary>It has died unheard.</summary>
    public const double Never = 1000;

    readonly MemoryLine line;
    string? lastAnswered;

    /// <summary>Before the game starts.</summary>
    public SlowLine(Server server)
    {
        line = new(server, Meet, static _ => { });
        line.Connect();
        Carry().Forget();
    }

    /// <summary>Of each answer from now on.</summary>
    public double Seconds { get; set; }

    /// <summary>Befalls each call from now on.</summary>
    public Fault? Fault { get; set; }

    /// <summary>The next call of that path is answered, and none after it.</summary>
    public void DieAfter(string path) => lastAnswered = path;

    (Fault? Fault, int Lag) Meet(string path)
    {
        if (path.StartsWith("/chat", StringComparison.Ordinal))
        {
            return default;
        }

        var lag = (int)(Seconds * Time.StepsPerSecond);
        if (path == lastAnswered)
        {
            Seconds = Never;
            lastAnswered = null;
        }

        return (Fault, lag);
    }

    async Task Carry()
    {
        while (true)
        {
            await Frame.Next();
            line.Pass();
        }
    }
}
