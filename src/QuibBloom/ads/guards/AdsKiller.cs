/*
 * Reserves the forced closing of an advert and reports once it is done. AdsKiller turns down a
 * second request while one is pending, and otherwise hands it to AdsKillerAndroid, which keeps the
 * completion callback and starts the plugin. That static callback doubles as the sign of a
 * reservation: it is set before the native call and cleared on the main thread when the plugin
 * reports back.
 */
namespace QorvPlatform.Promotion;

public interface IAdsKiller
{
    bool IsAlreadyReserved();

    void ReserveKillAds(int waitSeconds, Action onCompleteCallback);
}

/// <summary>Closes a full-screen advert by force after a time.</summary>
public static class AdsKiller
{
    static readonly IAdsKiller instance = new AdsKillerAndroid();

    public static void ReserveKillAds(int waitSeconds, Action onComplete)
    {
        if (instance.IsAlreadyReserved())
        {
            Debugger.Error("AdsKiller::ReserveKillAds - already reserved kill ads");
            return;
        }

        Debugger.Verbose($"----- AdsKiller::ReserveKillAds : {waitSeconds}");
        instance.ReserveKillAds(waitSeconds, onComplete);
    }
}

public sealed class AdsKillerAndroid : IAdsKiller
{
    const string NATIVE_CLASS_NAME = "com.qorvplatform.promotion.AdsKiller";

    static Action? OnCompleteCallback;

    static IAdsKillerPlugin? Plugin => field ??= AdPlugins.Create<IAdsKillerPlugin>(NATIVE_CLASS_NAME);

    public bool IsAlreadyReserved() => OnCompleteCallback != null;

    public void ReserveKillAds(int waitSeconds, Action onCompleteCallback)
    {
        Debugger.Verbose($"AdsKillerAndroid::ReserveKillAds _ waitSeconds : {waitSeconds}");
        // Without a plugin nothing is reserved and the callback is never called, so the caller
        // must not depend on it to go on.
        if (Plugin is { } plugin)
        {
            OnCompleteCallback = onCompleteCallback;
            plugin.reserveKillAds(waitSeconds, new(OnKillAdsCallback), new NativeInterfaceManager());
        }
    }

    static void OnKillAdsCallback()
    {
        Debugger.Verbose("----- AdsKiller::OnKillAdsCallback");
        // The field is emptied before the callback runs, so the callback itself may reserve the
        // next closing.
        TaskManager.ExecuteOnMainThread(() => Interlocked.Exchange(ref OnCompleteCallback, null)?.Invoke());
    }
}

public sealed class AdsKillerMock : IAdsKiller
{
    public bool IsAlreadyReserved() => false;

    public void ReserveKillAds(int waitSeconds, Action onCompleteCallback) =>
        Debugger.Verbose($"QorvPlatform.Promotion.AdsKillerMock::ReserveKillAds : {waitSeconds}");
}
