/*
 * Joins the platform start-up through two events, and InitBAAS then schedules Start some frames
 * later. Start asks CheckDependencies, runs SetUp if the answer is yes, and hands the outcome to
 * Finish, which sets both flags and empties the two queues. Callers come in through RunOrQueue,
 * which reads the same flag under the same lock to decide between keeping an action and passing it
 * to SafeInvoke.
 */
namespace QorvPlatform;

/// <summary>
/// Starts Firebase. What is asked of it before its start-up check has ended is kept, and then run or, when Firebase is
/// not usable, dropped. The check always ends.
/// </summary>
public static partial class FirebaseInitializer
{
    /// <summary>Every log line waits here, so a check that takes long must not be able to fill the memory.</summary>
    internal const int MaxQueued = 2048;

    const int StartDelayFrames = 5;

    // Any thread may queue. Nothing is logged under this lock, because logging queues.
    static readonly Lock gate = new();
    static readonly List<Action> SetUserPropertyAfterInit = [];
    static readonly List<Action> OnFinishInitialize = [];

    public static FirebaseType Type => FirebaseHelper.ImplementationType;

    /// <summary>Firebase is usable.</summary>
    public static bool CheckAndFixedFirebase { get; private set; }

    public static bool FinishedCheckFirebase { get; private set; }

    internal static IFirebaseSdk Sdk => FirebaseHelper.Sdk ?? throw new InvalidOperationException("There is no Firebase SDK");

    /// <summary>Load phase: before the first scene.</summary>
    public static void OnRuntimeMethodLoad()
    {
        Platform.InitBAAS += () => TaskManager.DoNextFrame(() => Start().Forget(), StartDelayFrames);
        Platform.OnShowPushPermission += RegisterPushHandlers;
    }

    public static void InvokeWithInitSafety(Action action) => RunOrQueue(OnFinishInitialize, action);

    /// <summary>
    /// The log line and the Sdk lookup sit inside the action, so both happen when the property is
    /// sent, not when it is queued.
    /// </summary>
    public static void SetUserPropertyWithInitSafety(string key, string value) => RunOrQueue(SetUserPropertyAfterInit, () =>
    {
        Debugger.Verbose($"FirebaseInitializer.SetUserPropertyWithInitSafety::key: {key}, value: {value}");
        Sdk.SetUserProperty(key, value);
    });

    /// <summary>
    /// Does not queue: an action passed straight to this method before the check has ended is
    /// dropped.
    /// </summary>
    public static void SafeInvoke(Action? action)
    {
        if (CheckAndFixedFirebase)
        {
            action?.Invoke();
        }
    }

    static void RunOrQueue(List<Action> queue, Action action)
    {
        lock (gate)
        {
            if (!FinishedCheckFirebase)
            {
                // The limit holds for each list by itself. At 2048 entries the newest action is
                // dropped without a log line, and the older ones stay.
                if (queue.Count < MaxQueued)
                {
                    queue.Add(action);
                }

                return;
            }
        }

        SafeInvoke(action);
    }

    static async Task Start()
    {
        var isUsable = false;
        try
        {
            if (await CheckDependencies())
            {
                SetUp();
                isUsable = true;
            }
        }
        catch (Exception error)
        {
            Debugger.Verbose($"Firebase Initialize Exception: {error}");
        }

        // Stands outside the try, so an exception from the check or from SetUp also arrives here,
        // with isUsable still false.
        Finish(isUsable);
        if (!isUsable)
        {
            Debugger.Verbose("FirebaseInitializer.OnFailInitialize::");
            SendDeviceTokenDaily().Forget();
        }

        Debugger.Verbose("qorvplatform.firebase :: Init End");
    }

    static Task<bool> CheckDependencies()
    {
        if (Type == FirebaseType.Mock)
        {
            return Task.FromResult(false);
        }

        // Apple's store counts as usable without asking the SDK, and a store that is none of the
        // three gives false.
        return ApplicationUtil.IsGoogleStore || ApplicationUtil.IsAmazonStore
            ? Sdk.CheckAndFixDependenciesAsync()
            : Task.FromResult(ApplicationUtil.IsAppleStore);
    }

    static void SetUp()
    {
        Debugger.Verbose("FirebaseInitializer.OnSuccessInitialize::");
        Sdk.CreateDefaultApp();
        if (Platform.IsNeedTargetingAdsAgree())
        {
            Sdk.SetAnalyticsCollectionEnabled(Platform.IsTOSAgreed);
            Platform.OnChangeConsentAgree += (_, isAgreed) => Sdk.SetAnalyticsCollectionEnabled(isAgreed);
        }

        if (Platform.AutoPushPermission)
        {
            RegisterPushHandlers();
            SendDeviceTokenDaily().Forget();
        }

        Sdk.SetAnalyticsUserId(Profile.VID);
    }

    static void Finish(bool isUsable)
    {
        Action[] queued;
        lock (gate)
        {
            CheckAndFixedFirebase = isUsable;
            FinishedCheckFirebase = true;
            // User properties go first, so the actions queued in the other list run with them
            // already set.
            queued = isUsable ? [.. SetUserPropertyAfterInit, .. OnFinishInitialize] : [];
            SetUserPropertyAfterInit.Clear();
            OnFinishInitialize.Clear();
        }

        // Runs after the lock is released, because these actions may log and so come back to
        // RunOrQueue. With the flag already set, such a call runs at once, ahead of actions still
        // waiting in this array.
        Array.ForEach(queued, EngineLog.Guard);
    }
}
