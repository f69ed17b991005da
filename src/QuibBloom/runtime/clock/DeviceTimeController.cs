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

    public void AddDays(int days) => Shift(Offset(DaysKey) + days, Offset(MinutesKey));

    public void AddMinutes(int minutes) => Shift(Offset(DaysKey), Offset(MinutesKey) + minutes);

    public void Reset() => Shift(0, 0);

    static int Offset(string key) => Profile.IsEnableCheat ? Preferences.GetInt(key) : 0;

    static DateTime Shifted(DateTime date) => date.AddDays(Offset(DaysKey)).AddMinutes(Offset(MinutesKey));

    void Shift(int days, int minutes)
    {
        if (Profile.IsEnableCheat)
        {
            Preferences.SetInt(DaysKey, days);
            Preferences.SetInt(MinutesKey, minutes);
            Preferences.Save();
        }

        OnChangeTime?.Invoke();
    }
}
