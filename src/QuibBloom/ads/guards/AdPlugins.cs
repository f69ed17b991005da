namespace QorvPlatform.Promotion;

/// <summary>The Android class that asks the player about an advert that stays too long, under its Java names.</summary>
public interface IAdsCheckerPlugin
{
    void ready();

    void setDurationLimit(long milliseconds);

    void setDescription(string description);

    void setListener(NativeInterfaceListener listener);
}

/// <summary>The Android class that closes an advert by force, under its Java names.</summary>
public interface IAdsKillerPlugin
{
    void reserveKillAds(long waitSeconds, AdsKillerAndroidJavaProxy onKilled, NativeInterfaceListener listener);
}

/// <summary>Makes the plugin's objects. A desktop has none, since its own cards can always be closed.</summary>
public static class AdPlugins
{
    /// <summary>Given a Java class name. A phone's launcher sets it.</summary>
    public static Func<string, object?>? Factory { get; set; }

    internal static T? Create<T>(string className) where T : class
    {
        var plugin = Factory?.Invoke(className) as T;
        Debugger.Verbose(plugin == null ? "native instance is null" : "Native instance is initialized");
        return plugin;
    }
}
