namespace QuibBloom;

// Levels made by chance, the checks over an episode, and the solver's test.
public sealed partial class EditSceneHandler
{
    const int LevelsInGeneratorGroup = 3;

    public readonly string[] patternNames = ["hexa", "quad", "tri", "ver"];

    /// <summary>By group, read at the first use.</summary>
    public readonly OrderedDictionary<string, List<Data.Level>> generatorLevel = [];

    /// <summary>Each family of patterns alone, and with each later one.</summary>
    IEnumerable<string> GeneratorGroups =>
        patternNames.SelectMany((first, i) => patternNames[(i + 1)..].Select(second => $"{first}_{second}").Prepend(first));

    public void OnRandomGenerator() => ShowUnsaved(GetPatternLevel());

    public Data.Level GetPatternLevel()
    {
        var patterns = patternNames.SelectMany(Patterns).ToList();
        return PatternStack.Shapes(Enumerable.Range(0, Chance.Range(4, 7)).Select(_ => PatternStack.Any(patterns)));
    }

    public void OnGetRandomGeneratorLevel()
    {
        foreach (var key in GeneratorGroups.Where(key => !generatorLevel.ContainsKey(key)))
        {
            generatorLevel[key] = PackageFiles.Read($"generator_{key}");
        }

        var chosen = $"{conditions.selectGeneratorPackageName}".ToLowerInvariant();
        var levels = chosen == "all" ? [.. generatorLevel.Values.SelectMany(group => group)] : generatorLevel[chosen];
        if (levels.Count == 0)
        {
            NativeInterface.SystemAlert("Generator 레벨이 없습니다.", "Generator 버튼부터 누르세요.", "확인", null, null);
            return;
        }

        ShowUnsaved(PatternStack.Any(levels));
    }

    public void OnClickItemCheck() => ReportLevels(board =>
        board.item is not { Length: EditLevelConditions.BoosterSlots } items || items.Contains((int)BubbleItems.None));

    public void OnClickStarCheck() => ReportLevels(board =>
        board.starScore is [_, ..] stars && (stars.Length != LevelTool.MaxStars || stars.Min() < 1));

    /// <summary>Lets the automatic player play the level after the n-th, from 0, of the current episode.</summary>
    public void OnSolver(int n)
    {
        if (Root.currentPackage.levels.ElementAtOrDefault(n + 1) is not { bubbles.Length: > 0 } next)
        {
            Say($"{Root.currentPackage.name} has no level {n + 2} with bubbles.", isBad: true);
            return;
        }

        var multiplier = SolverManager.Instance.SolverSetting?.allowedMoveMultiplier ?? 1;
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(next)
        {
            isEdit = true,
            runSolver = true,
            addMoveCount = (int)((multiplier - 1) * 100),
        });
    }

    /// <summary>Makes all groups of generator levels anew from the patterns.</summary>
    internal void WriteGeneratorLevels()
    {
        foreach (var key in GeneratorGroups)
        {
            var families = Array.ConvertAll(key.Split('_'), Patterns);
            PackageFiles.Write(PackageFiles.PathOf($"generator_{key}"),
                [.. Enumerable.Range(0, LevelsInGeneratorGroup).Select(_ => PatternStack.Generate(families))]);
        }

        generatorLevel.Clear();
        Say("Made new generator levels.");
    }

    static List<Data.Level> Patterns(string family) => PackageFiles.Read($"pattern_{family}");

    void ShowUnsaved(Data.Level made)
    {
        level = made;
        LoadLevel(-1);
        Say($"Save to make this level {conditions.levelNumber}, or load that again.");
    }

    void ReportLevels(Predicate<BoardCondition> isIncomplete)
    {
        var numbers = string.Concat(
            editPackage.levels.Where(each => isIncomplete(each.boardCondition)).Select(each => $"{each.num + 1}, "));
        var line = "NotValid Level : " + numbers;
        EngineLog.Info(line);
        Say(numbers == "" ? line + "none" : line, isBad: numbers != "");
    }
}
