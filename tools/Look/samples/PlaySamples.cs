/*
 * Brings the puzzle scene to a chosen moment, either by aiming, by one shot on a written board, or
 * by letting a solver play until a condition holds. Each sample gets its controller from Enter,
 * which returns only once the scene is settled and the puzzle idle, so a click or a shot may
 * follow at once. PlayUntil and ShootAt build on Enter and stop at the event itself; the caller
 * then runs the host a little further to reach the frame it wants. Boards and rules are written
 * into the shared level objects before Enter reads them.
 */
namespace Look;

/// <summary>The play scene at rest and in the middle of things.</summary>
static class PlaySamples
{
    /// <summary>
    /// Each line is a row from the top, with cells parted by spaces and a dot for an empty one.
    /// Rows alternate between 11 and 10 cells, the shorter ones indented by one space, and empty
    /// cells at a row's end may be left out, as in the last row with its 9. The closing quotes set
    /// the margin that is stripped, so moving them changes the indents.
    /// </summary>
    const string EveryKind = """
        g  g  b  b  y  y  g  g  b  b  y
         g  p  p  y  o  o  g  b  b  y
        M  I  I  W3 W2 C  W1 Z  Gr Hb D
         S  T  U  +g -b Py Br V  R  rg
        y  y  g  g  b  K  b  g  g  y  y
         y  g  Bg b  b  b  b  Bg g  y
        b  b  y  L  y  F  y  y  g  b  b
         b  b  g  y  r  r  y  g  b  b
        .  .  g  g  .  .  .  g  g
        """;

    /// <summary>Two red ones hold up all the rest, and the way to them is open on the right.</summary>
    const string Avalanche = """
        .  .  .  .  .  .  r  r  .  .  Bb
         .  .  .  Bg g  y  b  .  .  .
        p  g  o  y  p  p  y
         p  o  y  b  g  o  y
        g  b  p  p  o  Br y
         o  y  g  b  b  p  o
        b  g  p  y  o  o  g
         p  y  b  g  o  p  y
        g  o  p  y  Bp b  b
         b  y  g  o  p  g  y
        """;

    [Sample("PlayScene")]
    static void Aiming(HeadlessHost host) => Aim(host, Enter(host, LevelTool.AllLevels[5]), 0.9f);

    [Sample("PlayScene.Rescue")]
    static void BabiesFreed(HeadlessHost host)
    {
        // Stops while at least two flyers are in the air and something is still falling; both must
        // hold in the same frame.
        PlayUntil(host, 35, ctrl => ctrl.Stage.Flyers.Children.Count >= 2 && ctrl.Stage.Falling.IsBusy);
        host.Run(0.25);
    }

    [Sample("PlayScene.Wolf")]
    static void WolfAboutToThrow(HeadlessHost host)
    {
        var ctrl = Enter(host, new PlaySceneHandler.Param(LevelTool.AllLevels[19]) { enableGuideFreeBooster = true });
        // The tutorial has to be out of the way before the half second of play and the aiming.
        Scene.ClosePopup("TutorialPopup");
        host.Run(0.5);
        // Set by hand, which spares playing on until the wolf gets there by itself.
        ctrl.Stage.Board.Wolf!.IsPoised = true;
        Aim(host, ctrl, 0.66f);
    }

    [Sample("PlayScene.Booster")]
    static void FireAimed(HeadlessHost host)
    {
        var ctrl = Enter(host, new PlaySceneHandler.Param(LevelTool.AllLevels[26]) { freeBooster = true });
        // The booster is picked before the aim, so that the aim is drawn for it.
        host.Click("fire");
        Aim(host, ctrl, 1.05f);
    }

    [Sample("PlayScene.FourBoosters")]
    static void GuideBesideTheRainbow(HeadlessHost host) =>
        Enter(host, new PlaySceneHandler.Param(LevelTool.AllLevels[614]) { enableGuideFreeBooster = true });

    [Sample("PlayScene.Christmas")]
    static void FewMovesLeft(HeadlessHost host)
    {
        var level = DataContainer<Data.Root>.Data.eventPacks[0].levels[0];
        var ctrl = Enter(host, new PlaySceneHandler.Param(level) { freeBooster = true });
        // Adds the difference, which is negative when more than 3 are left: with 20 left it adds
        // -17.
        ctrl.AddMove(3 - ctrl.Round.MovesLeft);
        host.Click("lightning");
        host.Run(1);
    }

    [Sample("PlayScene.Blast")]
    static void Blast(HeadlessHost host)
    {
        var level = LevelTool.AllLevels[61];
        // The level object is changed in place, so this must come before Enter, and later users of
        // the same level in this process see the changed board.
        level.bubbles = BoardText.Parse(EveryKind);
        level.boardCondition.startColor = [0, 2];
        level.clearCondition = new ClearCondition { isGetBaby = true };
        host.Click(Enter(host, level).PointAt(0.02f));
        host.Run(0.7);
    }

    // For strips of frames: these begin as the shot sticks.
    [Sample("PlayScene.SmallShot")]
    static void ThreePop(HeadlessHost host) => ShootAt(host, "b  y  g  .  r  r  .  .  .  .  Bb", new(6, 0));

    /// <summary>
    /// Cell (8, 0) is column 8 of the top row, counted from zero: the empty place just right of the
    /// two r in columns 6 and 7.
    /// </summary>
    [Sample("PlayScene.HugeShot")]
    static void SixtyFall(HeadlessHost host) => ShootAt(host, Avalanche, new(8, 0));

    [Sample("PlayScene.WinningShot")]
    static void LastBabyFalls(HeadlessHost host)
    {
        BeginnerBundle.Instance.HadSeenPopup = true;
        // The shot lands in column 6 beside the r in columns 4 and 5. The Bg group in the rows
        // below hangs from those two alone, so it comes down with them.
        ShootAt(host, "b  y  g  .  r  r  .  .  y  g  b\n .  .  .  .  Bg y  .  .  .  .\n .  .  .  .  g  b", new(6, 0));
    }

    [Sample("PlayScene.Finale")]
    static void Fireworks(HeadlessHost host)
    {
        // Waits for the board to calm down as well as for the win, so the 1.9 seconds count from
        // the end of the last shot.
        PlayUntil(host, 22, ctrl => ctrl.Round.IsCleared && !ctrl.IsBusy);
        host.Run(1.9);
    }

    [Sample("PlayScene.WolfFall")]
    static void WolfFalls(HeadlessHost host)
    {
        var ctrl = Enter(host, LevelTool.AllLevels[19]);
        Scene.ClosePopup("TutorialPopup");
        host.Run(0.5);
        ctrl.AddMove(10);
        // The solver runs as a routine of the controller and gets on only while the host steps,
        // which Until does on the next line.
        ctrl.StartRoutine(SolverPlay.Shoot(ctrl));
        host.Until(() => ctrl.Stage.Board.Wolf == null, seconds: 200);
    }

    [Sample("PlayScene.Fireball")]
    static void FireballBursts(HeadlessHost host)
    {
        var ctrl = Enter(host, new PlaySceneHandler.Param(LevelTool.AllLevels[14]) { freeBooster = true });
        host.Click("fire");
        host.Run(0.5);
        host.Click(ctrl.PointAt(0.1f));
        // The first points mark the burst, so the sample ends there without a fixed flight time.
        host.Until(() => ctrl.Stage.Hud.Score.Score > 0);
    }

    [Sample("PlayScene.Ceiling")]
    static void ViewAtTheCeiling(HeadlessHost host)
    {
        var stage = Enter(host, LevelTool.AllLevels[34]).Stage;
        // MostLift is the stage's own limit, so this holds for a board of any height; the single
        // step lets the view follow.
        stage.Lift = stage.MostLift;
        host.Step();
    }

    [Sample("PlayScene.Locked")]
    static void LockedBooster(HeadlessHost host)
    {
        Enter(host, LevelTool.AllLevels[5]);
        host.Click("fire");
        host.Run(0.3);
    }

    [Sample("PlayScene.TenLeft")]
    static void TenMovesLeft(HeadlessHost host)
    {
        var ctrl = Enter(host, LevelTool.AllLevels[5]);
        // Leaves 11 moves, so that the shot below brings the count to 10 and the ribbon appears.
        // With 25 left it adds -14.
        ctrl.AddMove(11 - ctrl.Round.MovesLeft);
        host.Click(ctrl.PointAt(0));
        host.Until(() => Scene.IsPopupOpen(MoveLeftRibbonPopupHandler.Name));
        host.Run(0.75);
    }

    [Sample("PlayScene.Won")]
    static void BandLeaves(HeadlessHost host)
    {
        PlayUntil(host, 6, _ => Scene.IsPopupOpen(ClearRibbonPopupHandler.Name));
        host.Run(1.7);
    }

    /// <summary>
    /// Fires one shot so that it lands in the given cell, and returns in the frame in which that
    /// cell is filled. The cell must be empty and reachable on the given board.
    /// </summary>
    static void ShootAt(HeadlessHost host, string board, Point cell)
    {
        var level = LevelTool.AllLevels[23];
        level.bubbles = BoardText.Parse(board);
        level.boardCondition.startColor = [0, 0];
        level.clearCondition = new ClearCondition { isGetBaby = true, moveCount = 20 };
        var ctrl = Enter(host, level);
        // Tries angles from -1.4 to 1.4 in steps of 0.002 and takes the first whose traced path
        // ends in the cell. First throws if there is none, so an unreachable cell fails here and
        // not as a wrong picture.
        var angle = Enumerable.Range(-700, 1401).Select(step => step / 500f).First(at => ctrl.Round.Trace(at, []).Cell == cell);
        host.Click(ctrl.PointAt(angle));
        host.Until(() => ctrl.Stage.Board[cell] != null);
    }

    /// <summary>
    /// Takes the level's number counted from one, so 35 means AllLevels[34]. Ten extra moves give
    /// the solver room, and the wait may take up to 200 seconds.
    /// </summary>
    static void PlayUntil(HeadlessHost host, int number, Func<PuzzleCtrl, bool> isThere)
    {
        var ctrl = Enter(host, LevelTool.AllLevels[number - 1]);
        ctrl.AddMove(10);
        ctrl.StartRoutine(SolverPlay.Shoot(ctrl));
        host.Until(() => isThere(ctrl), seconds: 200);
    }

    static PuzzleCtrl Enter(HeadlessHost host, Data.Level level) => Enter(host, new PlaySceneHandler.Param(level));

    /// <summary>
    /// Boosters are handed out before the scene changes, so the scene starts with them. The pattern
    /// also covers the time in which Current is still null.
    /// </summary>
    static PuzzleCtrl Enter(HeadlessHost host, PlaySceneHandler.Param param)
    {
        Array.ForEach(Booster.All, booster => Wallet.Gain(booster.Id, 3));
        Scene.ChangeTo(PlaySceneHandler.SceneName, param);
        host.Until(() => PlaySceneHandler.Current is { puzzleCtrl.IsIdle: true } && Scene.IsSettled);
        return PlaySceneHandler.Current!.puzzleCtrl;
    }

    /// <summary>
    /// Presses where the shots click, so the aim stays up and nothing is fired.
    /// </summary>
    static void Aim(HeadlessHost host, PuzzleCtrl ctrl, float angle)
    {
        host.Press(ctrl.PointAt(angle));
        host.Run(0.4);
    }
}
