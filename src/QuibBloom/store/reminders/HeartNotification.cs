namespace QuibBloom;

/// <summary>Not available yet: the notice that the lives are full again. None is scheduled.</summary>
public static class HeartNotification
{
    public static void Register()
    {
    }
}
