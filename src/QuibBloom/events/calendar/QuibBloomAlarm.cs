namespace QuibBloom;

/// <summary>Not available yet: the reminders of the daily reward. None is scheduled.</summary>
public static class QuibBloomAlarm
{
    public static void RegisterAlarm()
    {
    }

    public static void UnRegisterAll()
    {
    }
}
