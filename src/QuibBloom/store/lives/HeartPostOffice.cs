namespace QuibBloom;

/// <summary>The lives that others have sent and that wait to be collected.</summary>
public static class HeartPostOffice
{
    public const string PostsCountKey = "HeartPosts";

    /// <summary>The post shows a row for each life, and a message from outside can name any amount.</summary>
    public const int MaxPosts = 99;

    public static event Action? OnChange;

    public static int PostCount
    {
        get => Math.Clamp(Preferences.GetInt(PostsCountKey, 0), 0, MaxPosts);
        set
        {
            Preferences.SetInt(PostsCountKey, Math.Clamp(value, 0, MaxPosts));
            Preferences.Save();
            EngineLog.Guard(OnChange);
        }
    }

    /// <summary>Takes in any amount without the sum wrapping round; one that is not above 0 adds nothing.</summary>
    public static void Add(int lives) => PostCount += Math.Clamp(lives, 0, MaxPosts);
}
