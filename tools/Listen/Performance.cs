/*
 * Plays scenes on a headless game while the recording steps its clock. Each scene enters its own
 * level, names a passage with Begin, shoots, and runs on for a while so that late sounds are
 * caught too. The game moves on here through Run and Until, so whatever starts a shot or a change
 * of scene must be followed by one of them.
 */
using Tests;

namespace Listen;

/// <summary>Plays what is to be heard.</summary>
sealed class Performance(Recording recording)
{
    /// <summary>Their only red bubbles hold up others.</summary>
    static readonly (string Name, string Board)[] Falls =
    [
        ("one bubble falls", "b  y  g  .  r  r  .  .  .  .  Bb\n .  .  .  .  g"),
        ("three bubbles fall", "b  y  g  .  r  r  .  .  .  .  Bb\n .  .  .  .  g\n.  .  .  .  y  b"),
        ("twenty bubbles fall", """
            .  .  .  .  r  r  .  .  .  .  Bb
             .  .  .  .  g
            .  y  p  p  y
             o  y  b  g
            g  p  o  g
             y  g  b  b
            o  y  p
            """),
    ];

    static IEnumerable<float> Angles => Enumerable.Range(0, 700).Select(step => step / 500f);

    static PuzzleCtrl Ctrl => PlaySceneHandler.Current!.puzzleCtrl;

    /// <summary>A whole level, played well, with its fireworks and its result.</summary>
    public void WinLevel()
    {
        Enter(LevelTool.AllLevels[21]);
        recording.Begin("a level won");
        Ctrl.StartRoutine(SolverPlay.Shoot(Ctrl));
        recording.Until(() => Scene.IsPopupOpen("ClearPopup"));
        recording.Run(4);
    }

    public void DropBubbles()
    {
        foreach (var (name, board) in Falls)
        {
            Enter(board, moves: 20);
            recording.Run(3);
            recording.Begin(name);
            // Takes the first angle, in steps of 0.002 from 0, that lands beside the two r of the
            // top row. First throws if none does.
            Ctrl.Shoot(Angles.First(angle => Ctrl.Round.Trace(angle, []).Cell == new Point(6, 0)));
            recording.Run(3);
        }
    }

    /// <summary>Shots that match nothing, one of them off a wall, and the clock that follows.</summary>
    public void RunOutOfMoves()
    {
        const int Shots = 6;
        // The supply equals the number of shots, so the last one uses it up and the final 13
        // seconds record what follows.
        Enter("g  b  g  b  g  b  g  b  g  b  Bp", Shots);
        recording.Begin("shots that miss, and the clock");
        for (var shot = 0; shot < Shots; shot++)
        {
            Ctrl.Shoot(shot % 2 == 0 ? 0.15f * shot : -1.1f);
            recording.Until(() => !Ctrl.IsBusy);
            recording.Run(0.3);
        }

        recording.Run(13);
    }

    void Enter(string board, int moves)
    {
        // Whatever is not set below comes from this stored level.
        var level = LevelTool.AllLevels[23];
        level.bubbles = BoardText.Parse(board);
        level.boardCondition.startColor = [0, 0];
        level.clearCondition = new ClearCondition { isGetBaby = true, moveCount = moves };
        Enter(level);
    }

    void Enter(QuibBloom.Data.Level level)
    {
        // A voice is tagged with the passage in force when it starts, so without this the sounds
        // of loading would count towards the previous scene.
        recording.Begin("");
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(level));
        recording.Until(() => Scene.IsSettled && PlaySceneHandler.Current is { puzzleCtrl.IsBusy: false });
        Scene.ClosePopup(TutorialPopupHandler.Name);
        recording.Until(() => Ctrl.IsIdle);
    }
}
