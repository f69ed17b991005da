using static QorvPlatform.AnalyticsBase.Constants;

namespace QorvPlatform.AnalyticsBase;

/// <summary>The milestones by their keys (see <see cref="AEO_Events"/>). Main thread only.</summary>
public static class ActionEventManager
{
    static readonly OrderedDictionary<string, ActionEventBase> allActionEvent = [];

    /// <summary>The wallet item whose gains and uses feed the coin milestones.</summary>
    public static string CoinInventoryId { get; set; } = "coin";

    public static void SetCoinInventoryId(string inventoryId) => CoinInventoryId = inventoryId;

    public static void SetActionEvent(ActionEventBase actionEvent)
    {
        Debugger.Verbose($"call SetActionEvent !! :: add ActionEvent to allActionEvent (dict) : {Time.RealSinceStart}");
        if (!allActionEvent.TryAdd(actionEvent.Key, actionEvent))
        {
            EngineLog.Error($"There is an ActionEvent with the key {actionEvent.Key} already.");
        }
    }

    public static void SetActionEventConfigHelper(ActionEventConfigHelper helper)
    {
        Debugger.Verbose("call SetActionEventConfigHelper !! :: will ActionEventConfigHelper.Init()");

        // First, for a helper that has its answer at once.
        helper.OnFetchComplete += OnReadyActionEventConfig;
        helper.Init();
    }

    public static ActionEventBase? GetActionEvent(string key)
    {
        // A tool that shows one scene without the game's wiring has no milestones, and no key is wrong there.
        if (!allActionEvent.TryGetValue(key, out var actionEvent) && allActionEvent.Count > 0)
        {
            EngineLog.Error($"not contains ActionEvent Key : {key}");
        }

        return actionEvent;
    }

    public static void AddValue(string key, int value)
    {
        var actionEvent = GetActionEvent(key);
        actionEvent?.SetValue(actionEvent.Value + value);
    }

    /// <inheritdoc cref="ActionEventBase.SetValue"/>
    public static void SetValue(string key, int value) => GetActionEvent(key)?.SetValue(value);

    /// <summary>Load phase: before the first scene. An event that is registered later is never started.</summary>
    public static void BeforeSceneLoad()
    {
        Debugger.Verbose("ActionEventManager::BeforeSceneLoad");
        foreach (var daily in allActionEvent.Values.Where(actionEvent => actionEvent.Type == ActionEventType.DAILY))
        {
            PeriodicTimer.Add(TimeSpan.FromDays(1), daily.Reset);
        }

        foreach (var actionEvent in allActionEvent.Values)
        {
            actionEvent.Start();
        }

        PeriodicTimer.Start();
    }

    public static void OnReadyActionEventConfig(ActionEventConfigHelper helper)
    {
        Debugger.Verbose("OnReadyActionEventConfig !!");
        foreach (var config in helper.Configs)
        {
            Debugger.Verbose($"{config.key} : cv30BoundaryValue : {config.cv30BoundaryValue}");
            GetActionEvent(config.key ?? "")?.Config = config;
        }
    }
}
