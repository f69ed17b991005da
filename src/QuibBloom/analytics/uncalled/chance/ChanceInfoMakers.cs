/*
 * Each maker times one stage of an offer and keeps its notes in a private ChanceInfo until BuildUp
 * copies them into the shared record. StartProcess begins the clock and presets the status,
 * EndProcess stops it and notes the result. The base class covers an offer that was taken;
 * ChanceMaker replaces these steps for the stage of looking, and two others change only what is
 * copied. ChanceInfoLogger lets the ChanceMaker write first, so later makers can keep or overwrite
 * its values.
 */
namespace QuibBloom;

/// <summary>Follows one stretch of an offer and writes its share of the record. Messages of other kinds pass it by.</summary>
public abstract class ChanceInfoMaker(Classification type)
{
    public const string Success = "success";

    protected readonly ChanceInfo chanceInfo = new();
    protected readonly ChanceClock clock = new();

    public Classification Type => type;

    /// <summary>
    /// Leaves userCondition alone, so a maker that wants it logged has to copy it in an override.
    /// </summary>
    public virtual void BuildUp(ChanceInfo info)
    {
        info.classification = chanceInfo.classification;
        info.status = chanceInfo.status;
        info.detailLocation = chanceInfo.detailLocation;
        info.holdingTime = chanceInfo.holdingTime;
    }

    public virtual void StartProcess(IChanceInformative message)
    {
        if (message is StartIn start)
        {
            Begin(start);
            chanceInfo.detailLocation = start.DetailLocation;
        }
    }

    public virtual void EndProcess(IChanceInformative message)
    {
        if (message is EndOut end)
        {
            // Stopped before the time is read, so that the result covers exactly this stage.
            clock.Stop();
            chanceInfo.holdingTime = clock.CalcTime();
            chanceInfo.userCondition = end.UserCondition;
            // Only the exact word "success" lifts the status; with a condition such as "cancelled"
            // it stays at the "fail" set by Begin.
            chanceInfo.status = end.UserCondition == Success ? Success : chanceInfo.status;
        }
    }

    public virtual void OnApplicationPause(bool isPaused)
    {
    }

    /// <summary>
    /// Shared by both kinds of opening message. Failure is presumed here, so a stage without a
    /// successful end is recorded as one.
    /// </summary>
    protected void Begin(IChanceInformative message)
    {
        clock.WorkOn();
        chanceInfo.classification = message.Classification.ToLowerString();
        chanceInfo.status = "fail";
    }
}

/// <summary>The time in which the player looks at the offer.</summary>
public sealed class ChanceMaker() : ChanceInfoMaker(Classification.CHANCE)
{
    public override void BuildUp(ChanceInfo info)
    {
        base.BuildUp(info);
        info.how = chanceInfo.how;
        info.where = chanceInfo.where;
        info.chanceTime = chanceInfo.chanceTime;
        // No condition belongs to the looking stage; the empty text stays in the record unless a
        // later maker replaces it.
        info.userCondition = "";
    }

    public override void StartProcess(IChanceInformative message)
    {
        if (message is OpenIn open)
        {
            Begin(open);
            chanceInfo.how = open.How.ToLowerString();
            chanceInfo.where = open.Where;
        }
    }

    /// <summary>
    /// The condition is ignored and the status left as it is, so an offer passed by is logged as
    /// "fail" without a holding time.
    /// </summary>
    public override void EndProcess(IChanceInformative message)
    {
        if (message is EndOut)
        {
            clock.Stop();
            chanceInfo.chanceTime = clock.CalcTime();
        }
    }

    /// <summary>
    /// Keeps the clock from running while the application is in the background.
    /// </summary>
    public override void OnApplicationPause(bool isPaused)
    {
        if (isPaused)
        {
            clock.Stop();
        }
        else
        {
            clock.WorkOn();
        }
    }
}

/// <summary>
/// Adds nothing to the base, so the condition shows only through the status, and userCondition
/// stays empty in the event.
/// </summary>
public sealed class RewardMaker() : ChanceInfoMaker(Classification.REWARD);

public sealed class UseCoinMaker() : ChanceInfoMaker(Classification.USECOIN);

public sealed class IapMaker() : ChanceInfoMaker(Classification.IAP)
{
    public override void BuildUp(ChanceInfo info)
    {
        base.BuildUp(info);
        info.userCondition = chanceInfo.userCondition;
    }
}

/// <summary>Nobody chooses an interstitial, so its record says nothing of an offer.</summary>
public sealed class InterstitialMaker() : ChanceInfoMaker(Classification.INTERSTITIAL)
{
    public override void BuildUp(ChanceInfo info)
    {
        base.BuildUp(info);
        info.userCondition = chanceInfo.userCondition;
        // Blanks what the ChanceMaker and the base call wrote, so it has to run after both.
        info.how = info.where = info.detailLocation = info.chanceTime = "";
    }
}
