namespace QuibBloom;

/// <summary>Holds the clear log of the play that is running.</summary>
public static class ClearInfoLogHelper
{
    static ClearInfoLogger? clearInfoLogger;

    /// <summary>The share of the moves that is left, in whole hundredths.</summary>
    public static float NarrownessOf(int move, int totalMove) =>
        totalMove == 0 ? 0 : 1 - (MathF.Round(100f * (totalMove - move) / totalMove) / 100);

    public static void OnStartGame(string level, int totalMove, bool isFirstPlay)
    {
        if (clearInfoLogger != null)
        {
            // Left listening, it would save its abandoned play at every pause.
            CommonLogEventSender.Unregister(clearInfoLogger);
        }

        clearInfoLogger = new ClearInfoLogger();
        clearInfoLogger.SetAssetBundleVersion("MASTER");
        BrimwellStage.SetStageName(level);
        clearInfoLogger.StartProcessWith(-1, isFirstPlay, totalMove, null);
    }

    public static void OnContinueGame(int addMove)
    {
        clearInfoLogger?.OnEarnMoveCount(addMove);
        clearInfoLogger?.OnContinue();
    }

    /// <summary>Tells how the play stands as the player goes away, and saves it in case they do not come back.</summary>
    public static void OnLeaveGame(int starCount, int move, int totalMove, ClearMissionInfo[] missions, int score)
    {
        clearInfoLogger?.SendNarrowness(WinInfo.CANCEL, NarrownessOf(move, totalMove));
        clearInfoLogger?.PauseProcessWith(starCount, move, missions, score);
    }

    /// <param name="move">The moves that are left.</param>
    public static void OnEndGame(bool isSuccess, int gainedStarCount, int move, int totalMove)
    {
        var winInfo = isSuccess ? WinInfo.WIN : WinInfo.FAIL;
        clearInfoLogger?.SendNarrowness(winInfo, NarrownessOf(move, totalMove));

        // The reports that read this log expect the used moves in the place of the left ones, and stars as the score.
        clearInfoLogger?.FinishProcessWith(winInfo, gainedStarCount, totalMove - move, null, isSuccess ? gainedStarCount : 0);
        clearInfoLogger = null;
    }
}
