namespace QuibBloom;

/// <summary>Not available yet: the season pass's popup. Only its parameter and events exist.</summary>
public sealed class SeasonPassPopupHandler
{
    public static event Action<SeasonPassStep>? onClaimNormal;
    public static event Action<SeasonPassStep>? onClaimPremium;

    internal static void RaiseClaim(SeasonPassStep step, bool isPremium) =>
        EngineLog.Guard(isPremium ? onClaimPremium : onClaimNormal, step);

    public sealed class Param
    {
        public bool isLevelUpAnim;
        public SeasonPassStep? lastStep;
    }
}
