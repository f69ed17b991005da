/*
 * Swaps the runtime system, the configuration, the Android host and the SDK holders for spies that
 * record calls and return prepared answers. The constructor changes global state, so it belongs
 * inside Fresh.Run and before the phases are loaded.
 */
using QorvPlatform.HelpHelpshift;
using Vessik;
using Vessik.Implementations;

namespace Tests;

/// <summary>Puts the platform onto an Android phone made of spies.</summary>
sealed class Phone
{
    public Phone(string store = "GoogleStore")
    {
        Resources.Replace("qorvplatform.configuration", $$"""{"storeType":"{{store}}","helpshift_apikey":"key"}""");
        ApplicationUtil.Runtime = ApplicationUtil.RuntimeSystem.Android;
        // Each call yields two views of one object: the interface for the platform and the spy for
        // the test.
        System = Spy.On(out IAndroidSystem system);
        Plugin = Spy.On(out IAndroidPlugin plugin);
        Notifications = Spy.On(out ILocalNotificationPlugin notifications);
        Watchdog = Spy.On(out IWatchdogPlugin watchdog);
        Firebase = Spy.On(out IFirebaseSdk firebase);
        Support = Spy.On(out IHelpshiftSdk support);
        AndroidHost.Current = new AndroidHost(system, plugin, notifications, watchdog);
        FirebaseHelper.Sdk = firebase;
        HelpShiftManager.Sdk = support;
        System.Answers["get_Country"] = "US";
        System.Answers["GetAdvertisingId"] = "abc";
        // Without an answer a spy returns null for a task, and awaiting that would throw.
        Firebase.Answers["CheckAndFixDependenciesAsync"] = Task.FromResult(true);
        Firebase.Answers["GetTokenAsync"] = Task.FromResult<string?>("daily-token");
    }

    public Spy System { get; }
    public Spy Plugin { get; }
    public Spy Notifications { get; }
    public Spy Watchdog { get; }
    public Spy Firebase { get; }
    public Spy Support { get; }

    /// <summary>
    /// Throws as long as the platform has not set a listener.
    /// </summary>
    public NativeInterfaceListener Listener => Plugin.Last<NativeInterfaceListener>("setListener");
}
