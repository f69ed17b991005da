namespace QuibBloom;

/// <summary>The scene in which a level is played: the level that is current when it is entered.</summary>
[Template(SceneName)]
public sealed class PlaySceneHandler : Component, IGameScene
{
    public const string SceneName = "PlayScene";

    public static PlaySceneHandler? Current => Scene.currentScene?.Get<PlaySceneHandler>();

    public PuzzleCtrl puzzleCtrl { get; } = new();

    public void OnEnterScene(object param)
    {
        puzzleCtrl.Begin(new PlayRun(DataContainer<Data.Root>.Data.currentLevel, (Param)param));
        puzzleCtrl.StartRoutine(puzzleCtrl.PlayIntro(() => false));
    }

    public void OnLeaveScene() => puzzleCtrl.End();

    protected override void Build() => Object.Components.Add(puzzleCtrl);

    /// <summary>How the level is to be played.</summary>
    public sealed class Param
    {
        /// <summary>The editor's play-test: nothing is staked, recorded or counted.</summary>
        public bool isEdit;

        /// <summary>Uses of one booster that cost nothing in this play.</summary>
        public (string? itemId, int count) freeBoosterReward;

        public bool enableGuideFreeBooster;

        /// <summary>For the automatic player: each full 30 give the level's moves once more.</summary>
        public int addMoveCount;

        /// <summary>Every booster is free.</summary>
        public bool freeBooster;

        public bool runSolver;
    }
}
