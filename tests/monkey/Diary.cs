namespace Tests;

/// <summary>The log of one monkey. Its collections are plain, so they outlive each start of the game.</summary>
sealed class Diary
{
    public List<string> Lines { get; } = [];

    /// <summary>The game's own last lines before a failure.</summary>
    public List<string> GameLog { get; } = [];

    /// <summary>How often each screen was opened and each kind of thing happened.</summary>
    public Dictionary<string, int> Tally { get; } = [];

    /// <summary>The game time of the starts before this one.</summary>
    public double SecondsBefore { get; set; }

    public double Seconds => SecondsBefore + (double)Time.FrameCount / Time.StepsPerSecond;

    public int CountOf(string what) => Tally.GetValueOrDefault(what);

    public void Write(string line) =>
        Lines.Add(FormattableString.Invariant($"{(int)Seconds / 60:00}:{Seconds % 60:00.00}  {line}"));

    public void Count(string what, string line)
    {
        Tally[what] = CountOf(what) + 1;
        Write(line);
    }
}
