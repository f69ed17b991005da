/*
 * Stores the local time of the last join in the preferences and derives from it how long the
 * player must still wait.
 */
using System.Globalization;

namespace QorvPlatform.Tessar.Ui;

public static class Consts
{
    public const string key_last_Create = "last_create_tessar_date";
}

/// <summary>A day's wait between two teams, for a game that wants one. This game does not ask.</summary>
public static class CommonFunctions
{
    static DateTime Now => Time.Clock.GetLocalNow().DateTime;

    static TimeSpan? Rest =>
        DateTime.TryParse(Preferences.GetString(Consts.key_last_Create), CultureInfo.InvariantCulture, out var date)
            ? restTimeFromNow(date)
            : null;

    /// <summary>
    /// Positive while the wait lasts: two hours after the date, 22 hours remain, or with cheats on,
    /// minus 1:55.
    /// </summary>
    public static TimeSpan restTimeFromNow(DateTime date) =>
        date - Now + (Profile.IsEnableCheat ? TimeSpan.FromMinutes(5) : TimeSpan.FromDays(1));

    public static void SetDateUserJoin()
    {
        Preferences.SetString(Consts.key_last_Create, Now.ToString(CultureInfo.InvariantCulture));
        Preferences.Save();
    }

    /// <summary>
    /// With no readable date Rest is null, the comparison is false and joining is allowed.
    /// </summary>
    public static bool IsAvailableJoin() => !(Rest > TimeSpan.Zero);

    public static string GetLastDate() => Rest is { } rest ? $"{rest.Hours:D2}:{rest.Minutes:D2}:{rest.Seconds:D2} Left" : "";
}
