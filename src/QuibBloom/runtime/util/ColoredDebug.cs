/*
 * Writes messages to EngineLog, with a marker line before each one while EnablePrefix is on. Both
 * settings are kept in Preferences and read at every call, so a change takes effect with the next
 * message. A DebugColor is turned into its code first, and both lines then go through LogInternal.
 */
namespace QuibBloom;

/// <summary>
/// Each value needs an arm in GetHtmlColorCode; without one, logging in that colour throws before
/// anything is written.
/// </summary>
public enum DebugColor
{
    Cyan,
    Lime,
    Yellow,
    White,
    Orange,
    Purple,
    Red,
}

/// <summary>
/// A developer's console lines, optionally under a line that makes them easy to find. The console shows no colour.
/// </summary>
public static class ColoredDebug
{
    const string EnablePrefixKey = "ColoredDebug_EnablePrefix";
    const string PrefixKey = "ColoredDebug_Prefix";

    public static bool EnablePrefix
    {
        get => Preferences.GetInt(EnablePrefixKey) == 1;
        set => PreferenceUtil.SetBool(EnablePrefixKey, value);
    }

    public static string Prefix
    {
        get => Preferences.GetString(PrefixKey, "#####################");
        set => Preferences.SetString(PrefixKey, value);
    }

    public static void Log(object? message, DebugColor color) => Log(message, GetHtmlColorCode(color));

    public static void Log(object? message, string htmlColorCode)
    {
        // The marker is an entry of its own, so one call then gives two lines.
        if (EnablePrefix)
        {
            LogInternal(Prefix, htmlColorCode);
        }

        LogInternal(message, htmlColorCode);
    }

    /// <summary>
    /// Interpolation turns a null message into an empty line instead of failing.
    /// </summary>
    public static void LogInternal(object? message, string htmlColorCode) => EngineLog.Info($"{message}");

    public static string GetHtmlColorCode(DebugColor color) => color switch
    {
        DebugColor.Cyan => "00FFFF",
        DebugColor.Lime => "00FF22",
        DebugColor.Yellow => "FFFF00",
        DebugColor.White => "FFFFFF",
        DebugColor.Orange => "FAD656",
        DebugColor.Purple => "C99BFF",
        DebugColor.Red => "D77265",
        _ => throw new ArgumentOutOfRangeException(nameof(color)),
    };
}
