namespace Tests;

/// <summary>Plays the play scene with the mouse.</summary>
static class Playing
{
    public static PuzzleCtrl Ctrl => PlaySceneHandler.Current!.puzzleCtrl;

    /// <summary>Gives a shipped level a small board (see <see cref="Replay"/>) whose first bubbles are red.</summary>
    public static Data.Level Rebuild(this Data.Level level, string board, int moves)
    {
        level.bubbles = Replay.Parse(board);
        level.clearCondition = new ClearCondition { moveCount = moves };
        level.boardCondition.startColor = [0, 0];
        return level;
    }

    public static void EnterLevel(this HeadlessHost host, Data.Level level) =>
        host.EnterLevel(new PlaySceneHandler.Param(level));

    public static void EnterLevel(this HeadlessHost host, PlaySceneHandler.Param param)
    {
        Scene.ChangeTo(PlaySceneHandler.SceneName, param);
        host.Until(() => !Scene.IsSceneChanging);
        host.Until(() => Ctrl.IsIdle);
    }

    /// <summary>Waits until the player can shoot (true) or the board has nothing more to ask; hints are sent away.</summary>
    public static bool UntilAiming(this HeadlessHost host)
    {
        while (true)
        {
            host.Until(() => Scene.IsSettled && PlaySceneHandler.Current != null && !Ctrl.IsBusy);
            if (!Scene.IsPopupOpen("TutorialPopup"))
            {
                return Ctrl.IsIdle;
            }

            host.Escape();
            host.Run(1.1);
        }
    }

    /// <summary>Plays well until the level is cleared or the moves are out.</summary>
    public static void PlayLevel(this HeadlessHost host)
    {
        while (host.UntilAiming())
        {
            var shots = Ctrl.Round.ShotCount;
            BestShot.Clicks(Ctrl).ForEach(host.Click);
            Assert.Equal(shots + 1, Ctrl.Round.ShotCount);
        }
    }

    /// <summary>Shoots so that the bubble sticks in that cell, and waits for the board to settle.</summary>
    public static void ShootAt(this HeadlessHost host, int x, int y)
    {
        Assert.True(host.UntilAiming());
        host.Click(Ctrl.PointAt(Ctrl.Round.AngleTo(new Point(x, y))));
        host.Until(() => !Ctrl.IsBusy);
    }

    public static void UntilPopup(this HeadlessHost host, string name) =>
        host.Until(() => Scene.currentPopup?.Name == name && Scene.IsSettled, what: name);

    /// <summary>Gives a popup's answer without going through its buttons.</summary>
    public static void AnswerPopup(this HeadlessHost host, string name, object? result)
    {
        host.UntilPopup(name);
        Scene.ClosePopup(name, result);
        host.Until(() => !Scene.IsPopupClosing);
    }
}
