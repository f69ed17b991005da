/*
 * Takes a play from start to finish and sends its record, saving it at pauses in case the game
 * does not return. Construction first deals with a record left behind; StartProcessWith then opens
 * a session and registers for pause events, the setters and counters fill the main part, and
 * FinishProcessWith sends and unregisters. A pause saves the play as if it had ended, and a resume
 * deletes that copy.
 */
using static QorvModule.CommonLog.LogHelper;

namespace QuibBloom;

/// <summary>The phase of a <see cref="ClearInfoLogger"/>.</summary>
public enum ClearTimeStamp
{
    /// <summary>
    /// The first value, so a new logger is in this phase until StartProcessWith, and IsProcessing
    /// is already true.
    /// </summary>
    PENDING,
    PLAYING,
    FINISHING,
    DONE,
}

/// <summary>
/// Follows one play to its "Clearinfo" event. A play from which the player never came back is sent by the next logger made.
/// </summary>
public sealed class ClearInfoLogger : ICommonLogger
{
    readonly ClearInfoData clearInfoData = new();

    public ClearInfoLogger() => SendSavedLog();

    public ClearTimeStamp CurrentPhaseOn { get; private set; }

    public bool IsProcessing => CurrentPhaseOn != ClearTimeStamp.DONE;

    static float Now => (float)Time.Now;

    ClearInfoDataMain Main => clearInfoData.Main;

    public void StartProcessWith(int previousStar, bool isFirstTryLevel, int givenMove, ClearMissionInfo[]? startMissionInfos)
    {
        CurrentPhaseOn = ClearTimeStamp.PLAYING;
        // A fresh id for each start, which StageName appends so that two plays of the same level
        // can be told apart.
        BrimwellStage.Session = Guid.NewGuid().ToString();
        clearInfoData.OnStart = new(previousStar, isFirstTryLevel, givenMove, startMissionInfos, Now);
        CommonLogEventSender.Register(this);
    }

    [Obsolete("The level is named by BrimwellStage.")]
    public void StartProcessWith(
        string levelInfo, int previousStar, bool isFirstTryLevel, int givenMove, ClearMissionInfo[]? startMissionInfos) =>
        StartProcessWith(previousStar, isFirstTryLevel, givenMove, startMissionInfos);

    public void SetFailReason(string text) => Main.failReason = text;

    public void SetDynamicDifficulty(string text) => Main.dynamicDifficulty = text;

    public void SetAssetBundleVersion(string text) => Main.assetBundleVersion = text;

    public void SetCustom(string text) => Main.customData = text;

    public void SetNarrowness(float narrowness) => Main.narrowness = TwoDecimals(narrowness);

    public void SendNarrowness(WinInfo winInfo, float narrowness)
    {
        // Kept in the main part too, so the final record carries the last narrowness sent.
        SetNarrowness(narrowness);
        clearInfoData.SendNarrownessLog(winInfo);
    }

    /// <summary>
    /// A list, so an item used twice appears twice; the inventory ids below form a set, where
    /// repeats vanish.
    /// </summary>
    public void AddUsedItem(string itemId) => Main.usedItems.Add(itemId);

    public void AddInventoryItem(string itemId) => Main.inventoryItems.Add(itemId);

    public void OnEarnMoveCount(int moveCount) => Main.earnMoveCount += moveCount;

    public void OnContinue() => Main.continueCount++;

    public void FinishProcessWith(
        WinInfo winInfo, int currentStar, int leftMove, ClearMissionInfo[]? finishMissionInfos, int endScore)
    {
        CurrentPhaseOn = ClearTimeStamp.FINISHING;
        clearInfoData.OnFinish = new(winInfo, currentStar, leftMove, finishMissionInfos, endScore, Now);
        // Sent while the session is still set, because the stage name may be read live and would
        // otherwise lack the session id.
        clearInfoData.SendLog();
        CurrentPhaseOn = ClearTimeStamp.DONE;
        BrimwellStage.Session = null;
        // Stops pause events from saving a play that has already been sent.
        CommonLogEventSender.Unregister(this);
    }

    /// <summary>Saves the play as it would end now: cancelled, or failed when it has no moves left.</summary>
    public void PauseProcessWith(int currentStar, int leftMove, ClearMissionInfo[]? currentMissionInfos, int endScore)
    {
        var winInfo = leftMove > 0 ? WinInfo.CANCEL : WinInfo.FAIL;
        clearInfoData.OnFinish = new(winInfo, currentStar, leftMove, currentMissionInfos, endScore, Now);
        Save();
    }

    public void OnApplicationPause(bool isPaused)
    {
        if (isPaused)
        {
            // Keeps an ending that PauseProcessWith has set with real stars and moves; without
            // one, a cancelled ending with zeros stands in.
            clearInfoData.OnFinish ??= new(WinInfo.CANCEL, 0, 0, null, 0, Now);
            Save();
        }
        else
        {
            ClearInfoDataSerializer.RemoveSavedLog();
        }
    }

    static void SendSavedLog()
    {
        if (!ClearInfoDataSerializer.HasSavedLog())
        {
            return;
        }

        Debugger.Verbose("SendSavedLog Start");
        var saved = ClearInfoDataSerializer.LoadSavedLog();
        // An unreadable record is not sent, but it is still removed below, so later loggers do not
        // meet it again.
        if (saved == null)
        {
            Debugger.Warning("SendSavedLog: Cannot Load!!!");
        }
        else if (BrimwellStage.Session != null && saved.StageName == BrimwellStage.StageName)
        {
            // It was saved for the play that is still running, and the player may yet come back to it.
            return;
        }

        saved?.SendLog();
        ClearInfoDataSerializer.RemoveSavedLog();
    }

    void Save()
    {
        // Fixes the live name, session included, at the first save; later saves keep it.
        // SendSavedLog compares this name to recognise the running play.
        Main.stageName = clearInfoData.StageName;
        ClearInfoDataSerializer.SaveLog(clearInfoData);
    }
}
