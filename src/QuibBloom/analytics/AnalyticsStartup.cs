/*
 * Registers the game's milestone events and analytics senders in two separate steps of loading.
 * AddMilestones comes in the earlier phase and hands its events and their config helper to
 * ActionEventManager; AddSenders follows before the first scene. Neither calls the other or keeps
 * anything here.
 */
using QorvPlatform.AnalyticsAppsflyer;
using QorvPlatform.AnalyticsFirebase;
using QorvPlatform.AnalyticsVarrow;

namespace QuibBloom;

/// <summary>Which milestones and senders the game has.</summary>
public static class AnalyticsStartup
{
    /// <summary>Load phase: after the assemblies.</summary>
    public static void AddMilestones()
    {
        // Nine kinds of milestone come in two forms, with and without CV30, and
        // FirstDayPlayTimeEvent stands alone, which makes 19. A new milestone takes effect by
        // being added to this list.
        ActionEventBase[] milestones =
        [
            new ClearLevelCV30Event(), new ContinueCV30Event(), new GainCoinPriceCV30Event(), new InterstitialCV30Event(),
            new PlayTimeCV30Event(), new PurchaseCV30Event(), new SessionCV30Event(), new UseCoinPriceCV30Event(),
            new VideoCV30Event(),
            new FirstDayPlayTimeEvent(),
            new ClearLevelEvent(), new ContinueEvent(), new GainCoinPriceEvent(), new InterstitialEvent(),
            new PlayTimeEvent(), new PurchaseEvent(), new SessionEvent(), new UseCoinPriceEvent(),
            new VideoEvent(),
        ];
        Array.ForEach(milestones, ActionEventManager.SetActionEvent);
        ActionEventManager.SetActionEventConfigHelper(new FirebaseActionEventConfigHelper());
    }

    /// <summary>Load phase: before the first scene.</summary>
    public static void AddSenders()
    {
        AnalyticsHelper.AddSender(new AnalyticsFirebaseSender());
        AnalyticsHelper.AddSender(new AnalyticsAppsflyerSender());
        AnalyticsHelper.AddSender(new AnalyticsVarrowSender());
    }
}
