namespace QuibBloom;

/// <summary>Not available yet: the reminders of the daily quest. None is scheduled.</summary>
public static class DailyQuestNotification
{
    public static void Register()
    {
    }
}
