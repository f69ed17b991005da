/*
 * Offers the consent flows of ZNConsentBehaviour both with callbacks and as tasks. UntilCalledBack
 * turns the callback form into a task.
 */
namespace QorvModule.ZNConsent;

/// <summary>Asks the player's consent: to the terms at the first start, to personalised ads, and to tracking.</summary>
public static class ZNConsentHelper
{
    public static void Begin(Action? callback) => ZNConsentBehaviour.Instance.Begin(callback);

    public static void ShowOptOutAdsSetting(Action? callback) =>
        ZNConsentBehaviour.Instance.ShowOptOutAdsSetting(callback).Forget();

    public static void BeginATT(Action? callback) => ZNConsentBehaviour.Instance.BeginATT(callback);

    public static Task BeginAsync() => UntilCalledBack(Begin);

    public static Task ShowOptOutAdsSettingAsync() => UntilCalledBack(ShowOptOutAdsSetting);

    public static Task BeginATTAsync() => UntilCalledBack(BeginATT);

    public static Task BeginCmpAsync() => ZNConsentBehaviour.Instance.BeginCmp();

    /// <summary>
    /// Tracking comes last because a rejection in the ad form before it makes BeginATT skip its
    /// question.
    /// </summary>
    public static async Task BeginAllAsync()
    {
        await BeginAsync();
        await BeginCmpAsync();
        await BeginATTAsync();
    }

    /// <summary>
    /// The flag also covers a callback that comes before begin returns; one that never comes leaves
    /// the task waiting.
    /// </summary>
    static async Task UntilCalledBack(Action<Action> begin)
    {
        var done = false;
        begin(() => done = true);
        await Frame.Until(() => done);
    }
}
