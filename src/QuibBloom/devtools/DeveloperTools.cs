namespace QuibBloom;

/// <summary>Where the tools meet the game's start. Without the developer flag, neither pad nor page is made.</summary>
static class DeveloperTools
{
    const float UnattendedTimeScale = 5;

    static SceneObject? solverAngles;

    /// <summary>Load phase: before the first scene, and before a launch link can set the flag.</summary>
    public static void BeforeSceneLoad()
    {
        CheatPadManager.CreateCheatPadManager();
        CheatPadManager.Instance.RegisterOnCreateCheatPadObject(_ =>
        {
            World.Keep(new CheatPage().Object);
            LoadSolverTables();
        });
        EnvironmentArgumentHelper.StartApplication();
    }

    /// <summary>Once the levels are loaded.</summary>
    /// <returns>Whether an unattended run chooses the first scene.</returns>
    public static bool Start()
    {
        var handler = new CustomSolverHandler(LevelTool.AllLevels.Count);
        SolverManager.Instance.SetSolverHandler(handler);
        PlayRecordManager.Instance.SetPlayRecordHandler(handler);
        SolverManager.Instance.SheetHeader = PlayRecordManager.Instance.SheetHeader = CustomSolverResult.Header;
        if (EnvironmentArgumentHelper.HasArgument)
        {
            LoadSolverTables();
            EnvironmentArgumentHelper.StartSolver(CustomSolverResult.Header, handler, UnattendedTimeScale);
        }

        return EnvironmentArgumentHelper.HasArgument;
    }

    static void LoadSolverTables()
    {
        SolverPriorityStorage.Install();
        solverAngles ??= World.Keep(new SolverShootAngleController().Object);
    }
}
