/*
 * Tells the running system and the build's store apart. The plain system properties ask
 * OperatingSystem, and the IsRuntime ones compare Runtime, which starts with the same answer but
 * can be set. The store properties compare the store type from PlatformContext's configuration
 * table, and the IsRuntime...Store ones need both system and store to match.
 */
using static QorvPlatform.PlatformContext;

namespace QorvPlatform.Core;

/// <summary>Which system the game runs on and which store it was built for.</summary>
public static class ApplicationUtil
{
    internal enum RuntimeSystem
    {
        Android,
        IOS,
        OSX,
        Windows,
        /// <summary>
        /// Also the starting value of Runtime when none of the other four systems is recognised.
        /// </summary>
        Linux,
    }

    public static bool IsAndroid => OperatingSystem.IsAndroid();

    public static bool IsIOS => OperatingSystem.IsIOS();

    public static bool IsOSX => OperatingSystem.IsMacOS();

    public static bool IsWindows => OperatingSystem.IsWindows();

    public static bool IsLinux => OperatingSystem.IsLinux();

    public static bool IsRuntimeAndroid => Runtime == RuntimeSystem.Android;

    public static bool IsRuntimeIOS => Runtime == RuntimeSystem.IOS;

    public static bool IsRuntimeOSX => Runtime == RuntimeSystem.OSX;

    /// <summary>
    /// PlatformContext asks this while it loads its table, to turn LinuxStandAlone into
    /// WindowsStandAlone. It must therefore not depend on the store type, and Runtime has to be set
    /// before the first store query to influence that step.
    /// </summary>
    public static bool IsRuntimeWindows => Runtime == RuntimeSystem.Windows;

    public static bool IsRuntimeLinux => Runtime == RuntimeSystem.Linux;

    public static bool IsGoogleStore => storeType == StoreType.GoogleStore;

    public static bool IsAmazonStore => storeType == StoreType.AmazonStore;

    public static bool IsAppleStore => storeType == StoreType.AppleStore;

    public static bool IsMacAppStore => storeType == StoreType.MacAppStore;

    public static bool IsWindowsStore => storeType == StoreType.WindowsStore;

    public static bool IsWindowsStandAlone => storeType == StoreType.WindowsStandAlone;

    public static bool IsLinuxStandAlone => storeType == StoreType.LinuxStandAlone;

    /// <summary>
    /// Also true when the configuration cannot be read, because an empty table leaves the store
    /// type at None.
    /// </summary>
    public static bool HasNotStore => storeType == StoreType.None;

    /// <summary>
    /// An Android build for AmazonStore gives false here and true in the next property.
    /// </summary>
    public static bool IsRuntimeGoogleStore => IsRuntimeAndroid && IsGoogleStore;

    public static bool IsRuntimeAmazonStore => IsRuntimeAndroid && IsAmazonStore;

    public static bool IsRuntimeAppleStore => IsRuntimeIOS && IsAppleStore;

    public static bool IsRuntimeMacAppStore => IsRuntimeOSX && IsMacAppStore;

    public static bool IsRuntimeWindowsStore => IsRuntimeWindows && IsWindowsStore;

    /// <summary>Settable so that the paths of a phone can be walked on a desktop.</summary>
    internal static RuntimeSystem Runtime { get; set; } =
        IsAndroid ? RuntimeSystem.Android
        : IsIOS ? RuntimeSystem.IOS
        : IsOSX ? RuntimeSystem.OSX
        : IsWindows ? RuntimeSystem.Windows
        : RuntimeSystem.Linux;
}
