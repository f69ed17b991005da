/*
 * Holds one play in three parts and formats them into log fields. Main gathers values during the
 * play, OnStart and OnFinish are snapshots of its two ends, and either snapshot may be missing, so
 * the properties fall back to fixed values. SendLog writes the whole record, with long item lists
 * moved to events of their own.
 */
using static System.FormattableString;
using static QorvModule.CommonLog.Constants;
using static QorvModule.CommonLog.LogHelper;

namespace QuibBloom;

/// <summary>The record of one play, and the events that are made of it.</summary>
public sealed class ClearInfoData
{
    public const int LogMaxLength = 99;

    public ClearInfoDataMain Main { get; init; } = new();
    public ClearInfoDataOnStart? OnStart { get; set; }
    public ClearInfoDataOnFinish? OnFinish { get; set; }

    public string StageName => Main.stageName ?? BrimwellStage.StageName;
    public string Narrowness => Main.narrowness ?? "";
    /// <summary>
    /// The subtraction binds before the fallback, so a missing start or finish gives 0.
    /// </summary>
    public float PlayTime => OnFinish?.playEnd - OnStart?.playStart ?? 0;
    public int ClearState => (int)(OnFinish?.winInfo ?? WinInfo.CANCEL);
    public int ScoreInfo => OnFinish?.endScore ?? 0;

    /// <summary>
    /// Stars before and after, with -1 for unknown: a first try that ends with 3 stars gives
    /// "-1_3".
    /// </summary>
    public string StarInfo =>
        Invariant($"{(OnStart is { IsLastLv: false } ? OnStart.previousStar : -1)}_{OnFinish?.currentStar ?? -1}");

    /// <summary>Given, earned, used and left.</summary>
    public string MoveInfo => (OnStart, OnFinish) is ({ givenMove: var given }, { leftMove: var left })
        ? Invariant($"{given}_{Main.earnMoveCount}_{given + Main.earnMoveCount - left}_{left}")
        : "0_0_0_0";

    string MissionInfo =>
        OnStart == null || OnFinish == null ? "NULL" : MakeMissionInfo(OnStart.startMissionInfo, OnFinish.finishMissionInfos);

    /// <summary>
    /// Pairs missions by position and takes the name from the start, as in "A_10_4" for 10 at the
    /// start and 4 at the end. A missing list or differing lengths give an empty text.
    /// </summary>
    public static string MakeMissionInfo(ClearMissionInfo[]? prev, ClearMissionInfo[]? cur) =>
        prev == null || prev.Length != cur?.Length
            ? ""
            : string.Join('/', prev.Zip(cur, (start, end) => Invariant($"{start.Name}_{start.Count}_{end.Count}")));

    public void SendLog()
    {
        var used = string.Join('/', Main.usedItems);
        // Holdings are read from the wallet at the time of sending, not at the end of the play.
        var held = string.Join('/', Main.inventoryItems.Select(id => $"{id}_{Wallet.GetItemCount(id)}"));
        // One list over 99 characters moves both out, and the main record then says "next" for
        // each.
        var listsFollow = Math.Max(used.Length, held.Length) > LogMaxLength;
        Log(
            ClearInfoEventName,
            ClearState,
            TwoDecimals(PlayTime),
            StageName,
            StarInfo,
            Narrowness,
            MoveInfo,
            AnalyticsUtils.TruncateText(MissionInfo, LogMaxLength, ""),
            Main.continueCount,
            Main.failReason,
            ScoreInfo,
            Main.assetBundleVersion,
            Main.dynamicDifficulty,
            listsFollow ? "next" : used,
            listsFollow ? "next" : held,
            Main.customData);
        if (listsFollow)
        {
            SendList("Clearinfo_usedItems", used);
            SendList("Clearinfo_inventoryItems", held);
        }
    }

    public void SendNarrownessLog(WinInfo winInfo) =>
        Log(ClearInfoNarrownessEventName, (int)winInfo, Main.continueCount, StageName, Narrowness);

    /// <summary>
    /// Cuts the list into pieces of at most 99 characters behind the stage name: 250 characters
    /// become 99, 99 and 52.
    /// </summary>
    void SendList(string logName, string list) =>
        Log(logName, [StageName, .. list.Chunk(LogMaxLength).Select(piece => new string(piece))]);
}
