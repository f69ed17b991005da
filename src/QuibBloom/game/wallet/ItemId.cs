/*
 * Names wallet entries by the ids under which Wallet keeps and stores their counts, so a changed
 * string would no longer find what players already hold.
 */
namespace QuibBloom;

/// <summary>The wallet items that code asks for by id.</summary>
public static class ItemId
{
    public const string Coin = "quibcoin";
    public const string SuperGuide = "superguide";
    public const string Rainbow = "rainbow";
    public const string Fire = "fire";
    public const string Firecracker = "firecracker";
    public const string Lightning = "lightning";
    public const string FreeHeart = "freeheart";
    /// <summary>
    /// Payout also turns a count of these into running minutes.
    /// </summary>
    public const string InfiniteMinutes = "heart_infinite_minutes";
    public const string AdFree = "adfree";
    public const string PremiumPass = "premiumpass_status";
    public const string PiggyBankControl = "piggybank_control";
}
