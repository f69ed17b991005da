/*
 * Names the kinds of movement as a closed set, since the constructor is private;
 * BrimwellTransactionLogger compares against them to decide which records carry the purchase
 * count.
 */
namespace QuibBloom;

/// <summary>The kind of a movement in the economy log.</summary>
public sealed class BrimwellStatus : EnumAlt<BrimwellStatus>
{
    public static readonly BrimwellStatus USE = new(1, "Use");
    public static readonly BrimwellStatus EARN = new(2, "Earn");
    public static readonly BrimwellStatus EARN_AD = new(3, "Earn_ad");
    public static readonly BrimwellStatus EARN_IAP = new(4, "Earn_iap");
    public static readonly BrimwellStatus BUY = new(5, "Buy");

    BrimwellStatus(int val, string name) : base(val, name)
    {
    }
}
