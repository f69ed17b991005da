namespace Zintra.Promotion;

public sealed class AdMobVideoImpl : Video
{
    const float LostCloseSeconds = 2;

    readonly FullScreenSlot slot;

    public AdMobVideoImpl(string network, string key, string[] pID)
    {
        Debugger.Assert(network != null, "AdMobVideoImpl network is null");
        slot = new(AdType, key, network ?? "", admanagerCallback);
        slot.Earned += () => admanagerCallback.OnEarned?.Invoke();
        placementID = pID;
    }

    public string[] placementID { get; }

    public override bool IsReachable => AdMobMediationHelper.Network.IsReachable;

    /// <summary>Load phase: before the first scene.</summary>
    public static void OnRuntimeMethodLoad() => CreateInstance += (stype, key1, pID) => new AdMobVideoImpl(stype, key1, pID);

    public override void Initialize() => slot.Status = AdStatus.Init;

    public override void Load(Action<bool>? onLoaded) => slot.Load(onLoaded);

    public override void Show(string zone, Action? onShown, Action<Result>? onClosed)
    {
        admanagerCallback.OnAdShown = onShown;
        admanagerCallback.OnRewarded = onClosed;
        RegisterClosedCallbackSafeResolver(EndIfVanished, Result.COMPLETE_SHOW, LostCloseSeconds);
        slot.Show(zone, ending => End(ending switch
        {
            ShowEnding.Success => Result.COMPLETE_SHOW,
            ShowEnding.ClosedEarly => Result.USER_CANCELED,
            ShowEnding.LoadedTooLate => Result.LOAD_TIMEOUT,
            _ => Result.SHOW_FAILED,
        }));
    }

    public override void Destroy() => slot.Destroy();

    public override string GetNetworkAdapterName() => slot.NetworkAdapterName;

    protected override bool IsLoadedImpl() => slot.Status == AdStatus.Loaded;

    protected override bool IsLoadableImpl() => slot.IsLoadable;

    protected override bool IsAvailableImpl() => slot.CanShow;

    // On a desktop the video plays in the game's own window, so coming back to that does not mean that it is over.
    // And one that never opened has earned nothing: the slot ends it as failed.
    void EndIfVanished(Result result)
    {
        if (slot.HasVanished)
        {
            End(result);
        }
    }

    void End(Result result) => Interlocked.Exchange(ref admanagerCallback.OnRewarded, null)?.Invoke(result);
}
