/*
 * Keeps running counters in the preferences, with the date in their keys so that each day starts
 * from zero. While enabled, the component listens for spent items, cleared levels and extra
 * bubbles, and files each use under the quest's state at that moment. SaveLog condenses the
 * counters into one record, replacing the one saved earlier the same day. SendEarlierDay sends a
 * record left from another day and deletes it, and has to run before SaveLog overwrites it.
 */
using static System.FormattableString;

namespace QuibBloom;

/// <summary>
/// Counts what a day's play costs before and after its quest is achieved. The day's record is written whenever the play scene
/// is left, and sent on a later day, when it is final.
/// </summary>
public sealed class DailyQuestCustomLog(PlaySceneHandler playSceneHandler) : Component
{
    public const char Seperater = '|';
    public const string SavedLogParamsKey = "DQLog";
    public const string LastSaveDateKey = "DQLogLastSaveDate";

    /// <summary>
    /// The order here is the order of the figures in the record.
    /// </summary>
    public string[] ItemsToRecord = [ItemId.SuperGuide, ItemId.Rainbow, ItemId.Fire, ItemId.Firecracker, ItemId.Lightning];

    /// <summary>
    /// Formatted invariantly, as it becomes part of stored keys and is compared with a stored date;
    /// a change of device language must not alter it.
    /// </summary>
    static string TodayString => Invariant($"{OfferClock.Today:yyyy-MM-dd}");

    static string ClearCountTodayKey => "DQClearLevelsCount_" + TodayString;

    static bool IsOnMission => !DailyQuestEvent.DidAchieveMission();

    static int ClearCount
    {
        get => Preferences.GetInt(ClearCountTodayKey);
        set => Preferences.SetInt(ClearCountTodayKey, value);
    }

    static string SavedLogParams
    {
        get => Preferences.GetString(SavedLogParamsKey, "");
        set => Preferences.SetString(SavedLogParamsKey, value);
    }

    static string LastSavedDateString
    {
        get => Preferences.GetString(LastSaveDateKey, "");
        set => Preferences.SetString(LastSaveDateKey, value);
    }

    /// <summary>
    /// Each part between separators becomes one parameter of the event.
    /// </summary>
    public static void SendLog() => AnalyticsHelper.LogEvent("DailyQuest", [.. SavedLogParams.Split(Seperater)]);

    public void SaveLog()
    {
        SendEarlierDay();
        if (!DailyQuestEvent.IsAvailable())
        {
            return;
        }

        LastSavedDateString = TodayString;
        // Seven fields: achieved or not, the mission, a count, items used before and after
        // achieving it, then coins likewise. The count is what remains while the quest is open,
        // and the levels cleared on the way once it is achieved. TodayQuest is only read after
        // IsAvailable has held.
        SavedLogParams = string.Join(
            Seperater,
            IsOnMission ? 0 : 1,
            DailyQuestEvent.TodayQuest!.mission,
            IsOnMission ? DailyQuestEvent.RemainCount : ClearCount,
            Used(ItemsToRecord, onMission: true),
            Used(ItemsToRecord, onMission: false),
            Used([ItemId.Coin], onMission: true),
            Used([ItemId.Coin], onMission: false));
    }

    protected override void OnEnable()
    {
        SendEarlierDay();
        Wallet.itemChangedCallback += OnUseItem;
        playSceneHandler.onClear += OnClear;
        playSceneHandler.onEarnMoreBubble += OnEarnMoreBubble;
    }

    /// <summary>
    /// Mirrors OnEnable; a handler left attached would count twice after the component is enabled
    /// again.
    /// </summary>
    protected override void OnDisable()
    {
        Wallet.itemChangedCallback -= OnUseItem;
        playSceneHandler.onClear -= OnClear;
        playSceneHandler.onEarnMoreBubble -= OnEarnMoreBubble;
    }

    static void SendEarlierDay()
    {
        // The stored date differs from today only once the day is over, so its record can no
        // longer change.
        if (Preferences.HasKey(SavedLogParamsKey) && LastSavedDateString != TodayString)
        {
            SendLog();
            // Without this the same record would be sent again at the next call.
            Preferences.DeleteKey(SavedLogParamsKey);
        }
    }

    static string ItemUseTodayKey(string itemId, bool onMission) => $"DQUseItem_{itemId}_{(onMission ? 1 : 0):D}_{TodayString}";

    static int GetUsedItem(string itemId, bool onMission) => Preferences.GetInt(ItemUseTodayKey(itemId, onMission));

    static void SetUsedItem(string itemId, bool onMission, int count) =>
        Preferences.SetInt(ItemUseTodayKey(itemId, onMission), count);

    /// <summary>
    /// The quest's state picks the counter, so one item can have two totals for the same day.
    /// </summary>
    static void Count(string itemId, int count) => SetUsedItem(itemId, IsOnMission, GetUsedItem(itemId, IsOnMission) + count);

    /// <summary>
    /// Joined by a slash, so the list stays a single field when SendLog splits the record.
    /// </summary>
    static string Used(string[] itemIds, bool onMission) =>
        string.Join('/', itemIds.Select(itemId => Invariant($"{GetUsedItem(itemId, onMission):D}")));

    static void OnEarnMoreBubble(PlaySceneHandler.MoreBubbleType type) =>
        Count(type == PlaySceneHandler.MoreBubbleType.Five ? "more5Bubbles" : "more3Bubbles", 1);

    static void OnClear()
    {
        // Levels cleared after the quest is achieved are not counted, so the number stays at what
        // it took.
        if (DailyQuestEvent.IsAvailable() && IsOnMission)
        {
            ClearCount++;
        }
    }

    void OnUseItem(InventoryItem item, int count)
    {
        // Only spending counts, not gains. The negative change is added as it is, so two Rainbows
        // used appear as -2 in the record.
        if (count < 0 && (item.id == ItemId.Coin || ItemsToRecord.Contains(item.id)) && DailyQuestEvent.IsAvailable())
        {
            Count(item.id, count);
        }
    }
}
