using System.Globalization;

namespace QuibBloom;

// The "key=value" arguments of the process.
public static partial class EnvironmentArgumentHelper
{
    const string RunGroupKey = "RunGroup";
    const string LevelsKey = "Levels";
    const string PlayCountKey = "PlayCount";
    const string MoveMultiplierKey = "MoveMultiplier";
    const string ExtraParameterKey = "ExtraParameter";

    static readonly string[] Keys = [RunGroupKey, LevelsKey, PlayCountKey, MoveMultiplierKey, ExtraParameterKey];
    static readonly OrderedDictionary<string, string> parameters = new(StringComparer.OrdinalIgnoreCase);

    public static bool HasArgument => parameters.Count > 0;

    public static string ExtraParameter => parameters.GetValueOrDefault(ExtraParameterKey, "");

    public static string GetRunGroup() => parameters.GetValueOrDefault(RunGroupKey, RunGroupKey);

    public static string GetLevels() => parameters.GetValueOrDefault(LevelsKey, "1");

    /// <exception cref="FormatException">It is no whole number.</exception>
    public static int GetPlayCount() =>
        SolverSetting.Number(parameters.GetValueOrDefault(PlayCountKey, "1")) ?? throw NoNumber(PlayCountKey);

    /// <exception cref="FormatException">It is no number.</exception>
    public static float GetMoveMultiplier()
    {
        var text = parameters.GetValueOrDefault(MoveMultiplierKey, "3");
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var factor) && float.IsFinite(factor)
            ? factor
            : throw NoNumber(MoveMultiplierKey);
    }

    /// <summary>Load phase: before the first scene.</summary>
    public static void StartApplication() => ParseArguments(Application.Arguments);

    /// <summary>For tools and tests, which have no command line of the game's. Does nothing in a window.</summary>
    public static void SetEditorDebugArgument(string[] arguments) => ParseArguments(Application.IsHeadless ? arguments : []);

    /// <summary>Whether these arguments start a run.</summary>
    public static bool IsAskedBy(IEnumerable<string> arguments) => PairsIn(arguments).Any();

    static void ParseArguments(IEnumerable<string> arguments)
    {
        foreach (var (key, value) in PairsIn(arguments))
        {
            parameters[key.ToLowerInvariant()] = value;
        }

        if (IsAskedBy(arguments))
        {
            OrFail(SetUp);
        }
    }

    // A launch link has an equals sign too, and must not start a run.
    static IEnumerable<(string Key, string Value)> PairsIn(IEnumerable<string> arguments) => arguments
        .Select(argument => argument.Split('='))
        .Where(parts => parts.Length == 2 && Keys.Contains(parts[0], parameters.Comparer))
        .Select(parts => (parts[0], parts[1]));

    static FormatException NoNumber(string key) => new($"{key}={parameters[key]} is not a number.");

    static bool IsPlainName(string name) =>
        name.Trim('.', ' ') != "" && !name.Any(sign => char.IsControl(sign) || @"/\:*?""<>|".Contains(sign));
}
