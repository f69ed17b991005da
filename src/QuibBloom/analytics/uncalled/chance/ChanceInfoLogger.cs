/*
 * Drives one offer through its stages and merges what two makers noted into a single event. The
 * constructor registers the logger and opens the CHANCE maker; ChanceClassfication closes that one
 * and starts the maker of the kind taken; EndProcessWith closes the current maker, sends the event
 * and unregisters. CurrentState selects the maker, and once CurrentTimeOn is DONE further calls to
 * these steps are ignored. An offer that is never taken goes straight from opening to the end.
 */
using static QorvModule.CommonLog.Constants;
using static QorvModule.CommonLog.LogHelper;

namespace QuibBloom;

/// <summary>Follows one offer to spend or earn, from its showing to its outcome, and sends one "Chanceinfo" event.</summary>
public sealed class ChanceInfoLogger : ICommonLogger
{
    /// <summary>
    /// Keyed by each maker's own type, with one for each Classification; a new kind without a maker
    /// here would only raise the warning in CurrentMaker.
    /// </summary>
    readonly Dictionary<Classification, ChanceInfoMaker> MakerOf = new ChanceInfoMaker[]
    {
        new ChanceMaker(), new RewardMaker(), new UseCoinMaker(), new IapMaker(), new InterstitialMaker(),
    }.ToDictionary(maker => maker.Type);

    readonly bool isRepeat;

    /// <param name="isRepeat">The offer was seen before, so passing it by is not worth an event.</param>
    public ChanceInfoLogger(string where, How how, bool isRepeat = false)
    {
        this.isRepeat = isRepeat;
        CommonLogEventSender.Register(this);
        // CurrentState is still CHANCE from its initializer, so the opening message reaches the
        // ChanceMaker, the one maker that accepts an OpenIn.
        CurrentMaker("DoOpenProcessWith")?.StartProcess(new OpenIn(CurrentState, how, where));
    }

    public Classification CurrentState { get; private set; } = Classification.CHANCE;
    public ChanceTimeStamp CurrentTimeOn { get; private set; }
    public string? CustomContent { get; set; } = "";

    public bool IsChanceState => CurrentState == Classification.CHANCE;
    public bool IsEndTime => CurrentTimeOn == ChanceTimeStamp.END;
    public bool IsDoneTime => CurrentTimeOn == ChanceTimeStamp.DONE;
    public bool IsProcessing => CurrentTimeOn is ChanceTimeStamp.OPEN or ChanceTimeStamp.START;

    /// <summary>The player has taken an offer of that kind.</summary>
    public void ChanceClassfication(Classification classification, string detailLocation)
    {
        if (IsDoneTime)
        {
            return;
        }

        CurrentState = classification;
        CurrentTimeOn = ChanceTimeStamp.START;
        // Addressed by key, because CurrentState already names the new kind. This ends the looking
        // time before the holding time begins.
        MakerOf[Classification.CHANCE].EndProcess(new EndOut(Classification.CHANCE, ""));
        CurrentMaker("DoStartProcessWith")?.StartProcess(new StartIn(classification, detailLocation));
    }

    public void EndProcessWith(string userCondition)
    {
        if (!IsDoneTime && CurrentMaker("DoEndProcessWith") is { } maker)
        {
            maker.EndProcess(new EndOut(CurrentState, userCondition));
            CheckTimeForSendLogAndUnregister();
        }
    }

    /// <summary>
    /// A purchase without a failure reason becomes the exact word by which the makers recognize
    /// success.
    /// </summary>
    public void EndProcessWith(PurchaseOutput purchaseOutput) =>
        EndProcessWith(purchaseOutput.FailureReason?.ToString() ?? ChanceInfoMaker.Success);

    /// <summary>
    /// Only the current maker hears of a pause, and only ChanceMaker acts on it, so time away after
    /// an offer was taken stays in the holding time.
    /// </summary>
    public void OnApplicationPause(bool isPaused) => MakerOf.GetValueOrDefault(CurrentState)?.OnApplicationPause(isPaused);

    ChanceInfoMaker? CurrentMaker(string step)
    {
        if (!MakerOf.TryGetValue(CurrentState, out var maker))
        {
            Debugger.Warning($"chanceinfo maker is null, {step} will not progress");
        }

        return maker;
    }

    void CheckTimeForSendLogAndUnregister()
    {
        // A repeated offer is silent only if it was passed by; once taken, it is logged like a
        // first one. Either way the logger is finished and unregistered below.
        if (!(IsChanceState && isRepeat))
        {
            SendLogOf(Manufacture());
        }

        CurrentTimeOn = ChanceTimeStamp.DONE;
        CommonLogEventSender.Unregister(this);
    }

    ChanceInfo Manufacture()
    {
        var info = new ChanceInfo();
        // The order matters, as the second maker overwrites the first. For a purchase, "chance"
        // becomes "iap" and status, detail and holding time are replaced, while how, where and
        // chanceTime remain from the looking stage. If nothing was taken, both calls go to the
        // same maker and the second changes nothing.
        MakerOf[Classification.CHANCE].BuildUp(info);
        MakerOf[CurrentState].BuildUp(info);
        return info;
    }

    void SendLogOf(ChanceInfo info) => Log(
        ChanceInfoEventName,
        info.classification, info.status, info.how, info.where, info.detailLocation,
        info.chanceTime, info.userCondition, info.holdingTime,
        BrimwellStage.StageName, CustomContent ?? "NULL");
}

/// <summary>Only a name: interstitials are followed by a <see cref="ChanceInfoLogger"/> too.</summary>
public sealed class IntertitialChanceInfoLogger;
