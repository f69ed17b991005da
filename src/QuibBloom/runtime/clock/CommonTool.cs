namespace QorvModule;

/// <summary>Small things that the timed features and the play scene share.</summary>
public static class CommonTool
{
    public const string DateFormat = PreferenceUtil.DateTimeFormat;
    public const string HasUsedCoinKey = "hasUsedCoin";

    /// <summary>Whether the player has ever spent a coin.</summary>
    public static bool HasUsedCoin
    {
        get => Preferences.GetInt(HasUsedCoinKey) == 1;
        set => PreferenceUtil.SetBool(HasUsedCoinKey, value);
    }

    public static float ConvertPixelToWorldLength(float pixel) => pixel / View.PixelsPerUnit;

    /// <summary>A text that is missing or unreadable gives the zero date.</summary>
    public static DateTime Str2Date(string? str) => str.ToExactDateTimeOrDefault();

    public static string Date2Str(DateTime date) => date.ToExactString();
}
