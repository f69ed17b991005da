namespace QuibBloom;

/// <summary>Not available yet: the player's entry on the leaderboard. Nothing is uploaded.</summary>
public static class LeaderboardDataHelper
{
    public static bool IsNeedMigration => false;

    public static void UploadPlayerData(int score1, int score2, string? metaData)
    {
    }
}
