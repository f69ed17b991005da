/*
 * Holds the table of weekday quests and serves the one for today. Reads through GetAll, the
 * indexer or GetToday first run CheckValid, which removes unusable rows from the list itself, once
 * per instance. A weekday without a valid row yields null, which callers must expect.
 */
namespace QuibBloom;

/// <summary>One weekday's quest.</summary>
public sealed class DailyQuest
{
    public DayOfWeek dayOfWeek;
    public DailyQuestEvent.Mission mission;
    public int missionCount;
    public string rewardItem = "";
    public int rewardCount;
    public string iconSpriteName = "";
    public string progressSpriteName = "";
    public string badgeSpriteName = "";

    /// <summary>A backslash followed by n stands for a line break.</summary>
    public string description = "";
}

public sealed class DailyQuestList : SingletonScriptableBase<DailyQuestList>
{
    /// <summary>
    /// The raw rows; reading them here directly bypasses the check.
    /// </summary>
    public List<DailyQuest> list = [];

    bool checkValid;

    public IReadOnlyList<DailyQuest> GetAll
    {
        get
        {
            CheckValid();
            return list;
        }
    }

    /// <summary>
    /// If a weekday has several rows, the first one counts.
    /// </summary>
    public DailyQuest? this[DayOfWeek dayOfWeek] => GetAll.FirstOrDefault(row => row.dayOfWeek == dayOfWeek);

    public DailyQuest? GetToday() => this[OfferClock.Today.DayOfWeek];

    protected override void Check() => CheckValid();

    /// <summary>Drops the rows that could not be achieved or paid; their weekdays have no quest.</summary>
    public void CheckValid()
    {
        // Rows added after the first check are not looked at again.
        if (checkValid)
        {
            return;
        }

        checkValid = true;
        list.RemoveAll(row => row.missionCount <= 0 || row.rewardCount <= 0 || !Prize.Exists(row.rewardItem));
        // Counted after the removal, so a weekday is reported both when its only row was dropped
        // and when it has two.
        var days = string.Join(", ", Enum.GetValues<DayOfWeek>().Where(day => list.Count(row => row.dayOfWeek == day) != 1));
        Debugger.Assert(days == "", $"DailyQuestList: {days} needs exactly one row, with a target, a known item and a count.");
    }
}
