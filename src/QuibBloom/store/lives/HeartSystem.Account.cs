namespace QuibBloom;

// Infinite lives run until the same minute on all devices of the account.
public static partial class HeartSystem
{
    const string AccountEndKey = "HeartInfiniteEndMinute";
    const string AccountLengthKey = "HeartInfiniteMinutes";
    const string AccountGivenKey = "HeartInfiniteGiven";

    // In minutes, all that the account was ever given. A clock that was once ahead leaves an end behind that no later one
    // reaches, and only this tells which of two is newer.
    static readonly AccountMark given = new("InfiniteLivesGiven", () => Preferences.GetInt(AccountGivenKey), TakeGiven);

    static readonly AccountMark length = new("InfiniteLivesMinutes", () => Preferences.GetInt(AccountLengthKey), TakeLength);

    static readonly AccountMark end = new("InfiniteLivesEnd", () => Preferences.GetInt(AccountEndKey), TakeEnd);

    /// <summary>
    /// The minute in UTC with which they end, and how long they had to run when that was set. Both stay when the lives are over,
    /// or a clock that is set back would find them in the wallet again.
    /// </summary>
    internal static IEnumerable<AccountMark> Marks { get; } = [length, end, given];

    /// <summary>The wallet notes there all the minutes that were ever given.</summary>
    internal static string GivenId => given.Id;

    static void NoteEnd(TimeSpan extension)
    {
        TakeGiven((int)Math.Min((long)given.Count + WholeMinutes(extension), int.MaxValue));
        StoreEnd();
        AccountMarks.Store();
    }

    static void StoreEnd()
    {
        var left = GetRemainInfiniteTime;
        var end = WholeMinutes(WallClock.UtcNow - DateTime.UnixEpoch + left);
        Preferences.SetInt(AccountEndKey, left > TimeSpan.Zero ? end : 0);
        Preferences.SetInt(AccountLengthKey, WholeMinutes(left));
    }

    static void TakeGiven(int minutes) => Preferences.SetInt(AccountGivenKey, minutes);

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
        else if (IsInfiniteOn)
        {
            StoreEnd();
        }
    }

    // Windows end on a whole second, but the clock moves on between two readings of it.
    static int WholeMinutes(TimeSpan time) => (int)Math.Clamp(Math.Ceiling(time.TotalMinutes - 0.01), 0, int.MaxValue);
}
