namespace QuibBloom;

/// <summary>Not available yet: events without values. Nothing is sent.</summary>
public static class FirebaseEvent
{
    public static void LogEvent(string eventName)
    {
    }
}
