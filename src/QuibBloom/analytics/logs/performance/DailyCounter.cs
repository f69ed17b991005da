namespace QuibBloom;

/// <summary>A saved count that starts again on each new day of the device's calendar.</summary>
sealed class DailyCounter(string countKey, string dateKey)
{
    readonly IntPreference count = new(countKey);
    readonly DateTimePreference date = new(dateKey, DateTime.MinValue);

    public int Value => count.Get();

    public int Raise()
    {
        var today = WallClock.Now.Date;
        if (date.Get() != today)
        {
            count.Set(0);
            date.Set(today);
        }

        count.Set(Value + 1);
        Preferences.Save();
        return Value;
    }
}
