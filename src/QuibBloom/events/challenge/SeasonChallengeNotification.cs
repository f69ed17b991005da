/*
 * Plans the reminders of the current challenge, replacing those set before.
 */
namespace QuibBloom;

/// <summary>A reminder on each evening of the challenge, while there are levels left to clear.</summary>
public static class SeasonChallengeNotification
{
    public const string KeyPrefix = "SeasonChallengeNoti";
    public const string Title = "Quib Bloom!";

    const int Hour = 18;

    internal static bool IsDue => SeasonChallenge.IsAvailable() && !SeasonChallenge.IsAllCleared();

    public static void Register()
    {
        // Comes before the test, so a challenge that is no longer due loses its old reminders too.
        UnRegister();
        if (!IsDue || SeasonChallenge.Current is not { } info)
        {
            return;
        }

        // Days count from StartDate, not from today: three days give 18:00 on StartDate and the
        // two days after.
        var reminders = Enumerable.Range(0, info.Days)
            .Select(day => (info.StartDate.AddDays(day).AddHours(Hour), info.logMessages.PickRandom()));
        EngineLog.Info(SeasonReminders.Register(KeyPrefix, Title, reminders, isSoundEnabled: true));
    }

    public static void UnRegister() => SeasonReminders.Cancel(KeyPrefix, SeasonChallenge.Current?.Days ?? 0);
}
