/*
 * Chooses the work of this process from its arguments: one case of a comparison, one benchmark by
 * name, or a child process for each name in turn. Without names, the children cover the whole
 * dictionary.
 */
using Bench;

if (args is [SideBySide.Switch, var caseName, var dataFolder])
{
    SideBySide.RunCase(caseName, dataFolder);
    return 0;
}

var benches = new Dictionary<string, Action>
{
    ["start"] = StartBench.Run,
    ["frame"] = FrameBench.Run,
    ["memory"] = MemoryBench.Run,
    ["data"] = DataBench.Run,
    ["turn"] = TurnBench.Run,
    ["table"] = TableBench.Run,
    ["team"] = TeamBench.Run,
    ["ranks"] = RanksBench.Run,
    ["popups"] = PopupBench.Run,
    ["map"] = MapBench.Run,
    ["play"] = () => PlayBench.Run(),
    ["play-logs"] = LogBench.Run,
    ["play-cpu"] = () => PlayBench.Run("--cpu"),
};

// Names are checked before anything is started, so a mistyped one costs no measuring and ends with
// 2.
if (args.FirstOrDefault(name => !benches.ContainsKey(name)) is { } unknown)
{
    Console.Error.WriteLine($"There is no benchmark '{unknown}'. Choose among: {string.Join(", ", benches.Keys)}.");
    return 2;
}

if (args is [var only])
{
    benches[only]();
    return 0;
}

// A process can run the game only once.
foreach (var name in args.Length > 0 ? args : [.. benches.Keys])
{
    using var child = System.Diagnostics.Process.Start(Environment.ProcessPath!, name);
    child.WaitForExit();
}

return 0;
