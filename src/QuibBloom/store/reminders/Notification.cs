namespace QuibBloom;

/// <summary>Not available yet: the fixed come-back reminders. None is scheduled.</summary>
public static class Notification
{
    public static void RegisterAll()
    {
    }
}
