namespace QuibBloom;

/// <summary>One day's gift.</summary>
public sealed class DailyRewardInfo
{
    public int day;
    public string itemId = "";

    /// <summary>Minutes, for infinite lives.</summary>
    public int count;

    public string spriteName = "";
    public bool isPurpleBox;
}

public sealed class DailyRewardSetting : SingletonScriptableBase<DailyRewardSetting>
{
    public List<DailyRewardInfo> list = [];

    /// <summary>Null for a day without a row that can be paid; the calendar passes such a day with empty hands.</summary>
    public DailyRewardInfo? this[int day] => list.Find(row => row.day == day);

    protected override void Check()
    {
        list.RemoveAll(row => row.count <= 0 || !Prize.Exists(row.itemId));
        var week = Enumerable.Range(1, DailyReward.MaxDay);
        var days = string.Join(", ", week.Where(day => list.Count(row => row.day == day) != 1));
        if (days != "")
        {
            Debugger.Error($"DailyRewardSetting: day {days} needs exactly one row, with a known item and a count.");
        }
    }
}
