using System.Diagnostics;
using System.Text.Json;

namespace Bench;

/// <summary>What start-up pays for the game data, in a new process each time and so with all compiling included.</summary>
static class DataBench
{
    const int Rounds = 11;
    const int Levels = 670;
    const string Record =
        """{"locked":false,"isClear":true,"starCount":3,"bestScore":12340,"isGainReward":false,"everLoseHeart":true}""";

    public static void Run()
    {
        SideBySide.Compare("Master data, beside reading its file and a plain pass over the bytes", BareMaster, Master, Rounds);
        SideBySide.Compare("Progress of all levels, beside parsing as many JSON documents", BareProgress, Progress, Rounds);
    }

    public static void BareMaster(string dataFolder) => Time(() =>
    {
        var sum = 0;
        foreach (var code in File.ReadAllBytes(MasterFile.PathOf(DataSet.Master)))
        {
            sum += code;
        }
        return sum;
    });

    public static void Master(string dataFolder) =>
        Time(() => MasterFile.Load(MasterFile.PathOf(DataSet.Master)).packages.Length);

    public static void BareProgress(string dataFolder)
    {
        ReadOptions();
        Time(() =>
            Enumerable.Range(0, Levels).Sum(_ => JsonDocument.Parse(Record).RootElement.GetProperty("starCount").GetInt32()));
    }

    public static void Progress(string dataFolder)
    {
        ReadOptions();
        foreach (var level in LevelTool.AllLevels)
        {
            Preferences.SetString(level.key!, Record);
        }
        Time(DataContainer<Data.Root>.Data.StarCount);
    }

    /// <summary>The JSON library's own start is paid once by the first text of any kind, and is left out on both sides.</summary>
    static void ReadOptions() => JsonReader.Deserialize<Data.Options.Record>("""{"bgm":true}""");

    static void Time(Func<int> work)
    {
        var watch = Stopwatch.StartNew();
        work();
        SideBySide.Report(watch.Elapsed.TotalMilliseconds);
    }
}
