namespace QorvModule;

/// <summary>The local clock of lives, offers and events. A developer can shift it while the cheat flag is on.</summary>
public sealed class DeviceTimeController : Singleton<DeviceTimeController>
{
    const string DaysKey = "CheatDeviceTime_AddedDays";
    const string MinutesKey = "CheatDeviceTime_AddedMinutes";

    public Action? OnChangeTime;

    public DateTime Now => Shifted(WallClock.Now);

    /// <summary>Midnight plus the offsets, so an offset in minutes moves it off midnight.</summary>
    public DateTime Today => Shifted(WallClock.Now.Date);

    static int AddedDays
    {
        get => Read(DaysKey);
        set => Store(DaysKey, value);
    }

    static int AddedMinutes
    {
        get => Read(MinutesKey);
        set => Store(MinutesKey, value);
    }

    public void AddDays(int days) => Shift(AddedDays + days, AddedMinutes);

    public void AddMinutes(int minutes) => Shift(AddedDays, AddedMinutes + minutes);

    public void Reset() => Shift(0, 0);

    static DateTime Shifted(DateTime date) => date.AddDays(AddedDays).AddMinutes(AddedMinutes);

    static int Read(string key) => Profile.IsEnableCheat ? Preferences.GetInt(key) : 0;

    static void Store(string key, int offset)
    {
        if (Profile.IsEnableCheat)
        {
            PreferenceUtil.SetAndSave(key, offset);
        }
    }

    void Shift(int days, int minutes)
    {
        AddedDays = days;
        AddedMinutes = minutes;
        OnChangeTime?.Invoke();
    }
}
