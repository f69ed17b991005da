namespace QuibBloom;

// Infinite lives run until the same minute on all devices of the account.
public static partial class HeartSystem
{
    const string AccountEndKey = "HeartInfiniteEndMinute";
    const string AccountLengthKey = "HeartInfiniteMinutes";

    /// <summary>
    /// The minute in UTC with which they end, and how long they had to run when that was set. Both stay when the lives are over,
    /// or a clock that is set back would find them in the wallet again.
    /// </summary>
    internal static IEnumerable<AccountMark> Marks { get; } =
    [
        new("InfiniteLivesMinutes", () => Preferences.GetInt(AccountLengthKey), TakeLength) { IsBought = true },
        new("InfiniteLivesEnd", () => Preferences.GetInt(AccountEndKey), TakeEnd) { IsBought = true },
    ];

    static void NoteEnd()
    {
        var left = GetRemainInfiniteTime;
        var end = WholeMinutes(WallClock.UtcNow - DateTime.UnixEpoch + left);
        Preferences.SetInt(AccountEndKey, left > TimeSpan.Zero ? end : 0);
        Preferences.SetInt(AccountLengthKey, WholeMinutes(left));
        AccountMarks.Store();
    }

    static void TakeLength(int minutes) => Preferences.SetInt(AccountLengthKey, minutes);

    static void TakeEnd(int minute)
    {
        Preferences.SetInt(AccountEndKey, minute);

        // The clock of the device that they come from may have been years ahead.
        var minutesLeft = (DateTime.UnixEpoch.AddMinutes(minute) - WallClock.UtcNow).TotalMinutes;
        var left = TimeSpan.FromMinutes(Math.Min(minutesLeft, Preferences.GetInt(AccountLengthKey)));
        if (left > GetRemainInfiniteTime)
        {
            EndWindowAt(Now + left, left - GetRemainInfiniteTime);
        }
    }

    // Windows end on a whole second, but the clock moves on between two readings of it.
    static int WholeMinutes(TimeSpan time) => (int)Math.Clamp(Math.Ceiling(time.TotalMinutes - 0.01), 0, int.MaxValue);
}
