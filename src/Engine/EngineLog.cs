/*
 * Writes warnings and errors to standard error, each prefixed with its severity.
 */
namespace Engine;

/// <summary>The engine's console.</summary>
public static class EngineLog
{
    public static void Warning(string message) => Console.Error.WriteLine("warning: " + message);

    public static void Error(string message) => Console.Error.WriteLine("error: " + message);
}
