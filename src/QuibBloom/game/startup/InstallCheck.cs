using System.Reflection;
using System.Text.Json;
using QorvModule.SimpleJsonGeneral;

namespace QuibBloom;

/// <summary>The failures that the start-up cannot pass over. The player is told, and can only quit.</summary>
static class InstallCheck
{
    static readonly JsonDocumentOptions HandWritten =
        new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    // The build lists them, so a new table is covered without being named here.
    static IEnumerable<string> ShippedTexts => typeof(InstallCheck).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .Single(entry => entry.Key == nameof(ShippedTexts)).Value!.Split(',');

    /// <summary>Without their texts the terms would be skipped, and without the catalogue a wallet saved empty.</summary>
    public static bool HasTexts()
    {
        foreach (var name in ShippedTexts)
        {
            try
            {
                JsonDocument.Parse(Resources.LoadText(name) ?? throw new FileNotFoundException(), HandWritten).Dispose();
            }
            catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
            {
                var cause = (error as JsonException)?.Explain() ?? error.Message;
                return GiveUp("Some of the game's files", $"{name}.json cannot be read: {cause}");
            }
        }

        return true;
    }

    public static bool HasLevels()
    {
        try
        {
            _ = DataContainer<Data.Root>.Data;
            return true;
        }
        catch (LevelDataException error)
        {
            return GiveUp("The levels", error.Message);
        }
    }

    static bool GiveUp(string what, string cause)
    {
        Debugger.Error(cause);
        NativeInterface.ShowAlert("Sorry!", Installation.Advice(what), "Quit", _ => Application.Quit());
        return false;
    }
}
