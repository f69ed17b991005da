namespace QuibBloom;

/// <summary>The three Christmas bundles are sold one after another.</summary>
public static class ChristmasSteps
{
    public const string Last = "christmas3";

    /// <summary>The shop item whose turn it is; null once all three were bought.</summary>
    public static string? Next =>
        !ChristmasBundle.BoughtFirst ? "christmas1"
        : !ChristmasBundle.BoughtSecond ? "christmas2"
        : !ChristmasBundle.BoughtThird ? Last
        : null;

    public static bool IsStep(string shopItemId) => shopItemId.Contains("christmas");

    public static void Advance()
    {
        if (ChristmasBundle.BoughtSecond)
        {
            ChristmasBundle.BoughtThird = true;
        }
        else if (ChristmasBundle.BoughtFirst)
        {
            ChristmasBundle.BoughtSecond = true;
        }
        else
        {
            ChristmasBundle.BoughtFirst = true;
        }
    }
}
