namespace Engine;

/// <summary>The shipped files without which the engine cannot even draw a message.</summary>
public static class Installation
{
    /// <param name="what">What cannot be read, such as "The levels".</param>
    public static string Advice(string what) => $"{what} cannot be read. Please install the game again; your progress is safe.";

    /// <summary>What to tell the player, with the cause logged; null when pictures and fonts are whole.</summary>
    internal static string? FindFault() => Check("The pictures", () => _ = Art.Names) ?? Check("The fonts", Fonts.Verify);

    static string? Check(string what, Action read)
    {
        try
        {
            read();
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException
            or ArgumentException or FormatException)
        {
            EngineLog.Error(error.Message);
            return Advice(what);
        }
    }
}
