namespace QuibBloom;

/// <summary>Not available yet: the leaderboard panel. Asked to open, it says so and reports that it has closed.</summary>
public sealed class LeaderboardControl
{
    public static LeaderboardControl Instance { get; } = new();

    public static bool IsActivate => false;

    public void Show(bool activate, Action? onClose)
    {
        if (activate)
        {
            NotAvailable.Tell("Leaderboards");
        }

        onClose?.Invoke();
    }
}
