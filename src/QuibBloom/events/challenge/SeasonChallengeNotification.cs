namespace QuibBloom;

/// <summary>Not available yet: the reminders of the season challenge. None is scheduled.</summary>
public static class SeasonChallengeNotification
{
    public static void Register()
    {
    }
}
