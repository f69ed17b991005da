namespace QuibBloom;

/// <summary>The short lists of rewards that the pass and the challenge hand out.</summary>
public static class SeasonRewards
{
    /// <summary>The popups that show them have room for no more.</summary>
    public const int Most = 3;

    public static string? FindFault((string itemId, int count)[] rewards) =>
        rewards.Length is < 1 or > Most ? $"{rewards.Length} rewards, not 1 to {Most}"
        : rewards.Select(FindFault).FirstOrDefault(fault => fault != null);

    /// <param name="where">The source's name in the economy log.</param>
    public static void Pay((string itemId, int count)[] rewards, string where)
    {
        foreach (var (itemId, count) in rewards)
        {
            Payout.Pay(itemId, count);
            BrimwellLogger.InventoryLog(BrimwellStatus.EARN, where, Prize.Of(itemId).Id, count);
        }
    }

    static string? FindFault((string itemId, int count) reward) =>
        !SeasonPassRewardAligner.SpriteInfos.ContainsKey(reward.itemId) ? $"the unknown item '{reward.itemId}'"
        : reward.count < 1 ? $"{reward.count} of '{reward.itemId}'"
        : null;
}
