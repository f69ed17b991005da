namespace QuibBloom;

/// <summary>Not available yet: the reminders of the season pass. None is scheduled.</summary>
public static class SeasonPassNotification
{
    public static void Register()
    {
    }
}
