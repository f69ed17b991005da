using Vessik;
using Vessik.Implementations;

namespace QorvPlatform;

/// <summary>The Android side of the game. A phone's launcher sets <see cref="Current"/> before the first load phase.</summary>
public sealed record AndroidHost(
    IAndroidSystem System, IAndroidPlugin Plugin, ILocalNotificationPlugin Notifications, IWatchdogPlugin Watchdog)
{
    /// <summary>Nothing on a desktop.</summary>
    public static AndroidHost? Current { get; set; }
}
