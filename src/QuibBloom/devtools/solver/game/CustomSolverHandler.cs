using QorvModule.GoogleSpreadSheet;

namespace QuibBloom;

/// <summary>Starts the solver's levels in the play scene.</summary>
public sealed class CustomSolverHandler(int maxLevelIndex) : ISolverHandler, IPlayRecordHandler
{
    static Data.Package[] Packages => DataContainer<Data.Root>.Data.packages;

    /// <summary>The episode's place and the level's place in it; those of the first level for an unknown number.</summary>
    public static Vector2 GetPackAndLevelIdx(int levelIndex) =>
        Packages.SelectMany((pack, packIdx) => pack.levels.Select((_, levelIdx) => new Vector2(packIdx, levelIdx)))
            .ElementAtOrDefault(levelIndex - 1);

    public int GetLastLevelIndex() => maxLevelIndex;

    public void StartLevel(int levelIndex) => TaskManager.DoNextFrame(() => Enter(levelIndex));

    // The play scene starts to shoot by itself.
    public void StartSolver()
    {
    }

    public void StopSolver() => Scene.ChangeTo(WorldSceneHandler.SceneName);

    public string GetGoogleSheetId() => Configuration.Get(GoogleSheetManager.DocumentSetting, "");

    static void Enter(int levelIndex)
    {
        if (SolverManager.Instance is not { IsActive: true, SolverSetting: { } setting })
        {
            return;
        }

        ColoredDebugger.Log($"StartLevel: {levelIndex}");
        var place = GetPackAndLevelIdx(levelIndex);
        Director.playMode = Director.PLAY_MODE.PLAY;
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(Packages[(int)place.X].levels[(int)place.Y])
        {
            addMoveCount = (int)((setting.allowedMoveMultiplier - 1) * PlayRun.SolverMoveUnit),
            runSolver = true,
        });
    }
}
