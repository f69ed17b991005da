using System.Globalization;

namespace Zintra;

/// <summary>The root of the platform layer: its start-up, and the events by which other packages join it.</summary>
public static partial class Platform
{
    static readonly List<Func<IProgress<float>?, Task>> completeInitializeSubscribers = [];

    /// <summary>The back-end services may start.</summary>
    public static event Action? InitBAAS;

    /// <summary>The last step of the start-up awaits these, one after another.</summary>
    public static event Func<IProgress<float>?, Task> OnCompleteInitialize
    {
        add => completeInitializeSubscribers.Add(value);
        remove => completeInitializeSubscribers.Remove(value);
    }

    /// <summary>The player has come back to the game, other than from a screen that the game opened itself.</summary>
    public static event Action? OnEnterFromApplicationPause;

    public static event Action? OnShowPushPermission;

    public static bool IsInitialized { get; private set; }

    public static bool AutoPushPermission { get; set; } = true;

    /// <summary>Brings the platform up. It does not guard against a second call; its callers do.</summary>
    public static async Task InitAsync(IProgress<float>? progress = null)
    {
        Func<IProgress<float>?, Task>[] steps =
        [
            PreventInvalidCalendarException,
            InitConsentAsync,
            InvokeInitBass,
            Module.InitAsync,
            Profile.Init,
            InvokeOnCompleteInitializeAsync,
        ];
        await StartupSteps.Run("InitAsync", steps, StartupSteps.NameOf, (_, step, share) =>
        {
            Debugger.Verbose($"RunActions: Platform.InitAsync Called: {StartupSteps.NameOf(step)}");
            return step(share);
        }, progress);
        IsInitialized = true;
    }

    /// <summary>Does nothing: the start-up is <see cref="InitAsync"/>.</summary>
    public static void Init()
    {
    }

    /// <summary>Names the calendars of these cultures, so that a trimmed build still has them when it formats a date.</summary>
    public static Task PreventInvalidCalendarException(IProgress<float>? progress)
    {
        _ = CultureInfo.CurrentCulture.Name switch
        {
            "ar-SA" or "ar" => new UmAlQuraCalendar(),
            "th-TH" or "th" => new ThaiBuddhistCalendar(),
            "ps-AF" or "ps" => new HijriCalendar(),
            _ => (Calendar?)null,
        };
        return StartupSteps.Done(progress);
    }

    public static Task InvokeInitBass(IProgress<float>? progress)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(InitBAAS))
        {
            try
            {
                subscriber();
            }
            catch (Exception error)
            {
                StartupSteps.LogFailure(StartupSteps.NameOf(subscriber), error);
            }
        }

        return StartupSteps.Done(progress);
    }

    public static Task InvokeOnCompleteInitializeAsync(IProgress<float>? progress)
    {
        var subscribers = completeInitializeSubscribers.Where(subscriber => subscriber != null).ToArray();
        return StartupSteps.Run("InvokeOnCompleteInitializeAsync", subscribers, StartupSteps.NameOf, (i, subscriber, share) =>
        {
            var name = StartupSteps.NameOf(subscriber);
            Debugger.Verbose($"RunActions: Platform.InvokeOnCompleteInitializeAsync: Called {i}: {name}");
            return subscriber(share);
        }, progress);
    }

    /// <summary>Starts every completion subscriber without waiting for any.</summary>
    public static void InvokeOnCompleteInitialize()
    {
        foreach (var subscriber in completeInitializeSubscribers.ToArray())
        {
            subscriber?.Invoke(null).Forget();
        }
    }

    public static void InvokeOnEnterFromApplicationPause() => EngineLog.Guard(OnEnterFromApplicationPause);

    public static void ShowPushPermission() => OnShowPushPermission?.Invoke();

    /// <summary>Call before opening an outside screen, so that the next resume is not taken for the player's return.</summary>
    public static void SetRecoverPoint(string name)
    {
        if (PlatformContext.IsReady)
        {
            PlatformContext.Instance.recoverPoint = name;
        }
    }

    public static void SystemAlert(
        string title, string message, string positiveButton, string? negativeButton, Action<bool>? callback) =>
        NativeInterface.SystemAlert(title, message, positiveButton, negativeButton, callback);

    public static void SafeCallback(Action? callback) => callback?.Invoke();

    public static void SafeCallback<T>(Action<T>? callback, T argument) => callback?.Invoke(argument);

    public static void SafeCallback<T1, T2>(Action<T1, T2>? callback, T1 first, T2 second) => callback?.Invoke(first, second);

    /// <summary>Calls the method of that name on every component that has one.</summary>
    public static void BroadcastMessage(string msg, object? param) => World.Root.Broadcast(msg, param);
}
