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
    ["data"] = DataBench.Run,
    ["turn"] = TurnBench.Run,
    ["map"] = MapBench.Run,
    ["play"] = PlayBench.Run,
};

if (args.FirstOrDefault(name => !benches.ContainsKey(name)) is { } unknown)
{
    Console.Error.WriteLine($"There is no benchmark '{unknown}'. Choose among: {string.Join(", ", benches.Keys)}.");
    return 2;
}

foreach (var name in args.Length > 0 ? args : [.. benches.Keys])
{
    benches[name]();
}

return 0;
