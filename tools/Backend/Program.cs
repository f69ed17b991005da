/*
 * Starts the local server from the command line, writes the game's configuration into the state
 * folder and prints the command that connects a game to it. Main then blocks until a stop signal
 * arrives, and leaving the using scope disposes the server. The exit code is 0 after a stop, 1 if
 * files or saved state cannot be used and 2 for wrong arguments.
 */
using System.Runtime.InteropServices;

namespace StandIn;

static class Program
{
    const string Usage = "Usage: Backend [--port N] [--state FOLDER] [--developer]";

    static int Main(string[] args)
    {
        if (Parse(args) is not { StateFolder: { } folder } options)
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }

        try
        {
            using var server = Server.Start(options);
            var config = Path.Combine(folder, "config");
            server.Configuration().WriteTo(config);
            Console.WriteLine($"The stand-in listens on {server.Origin}. Start the game against it with");
            Console.WriteLine(
                $"  dotnet run --project src/QuibBloom -- --config \"{config}\" --data \"{Path.Combine(folder, "device1")}\"");
            Console.WriteLine("Another --data folder is another device. Ctrl+C ends the server.");
            WaitForStop();
            return 0;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or System.Text.Json.JsonException)
        {
            Console.Error.WriteLine($"The stand-in cannot run: {error.Message}");
            return 1;
        }
    }

    /// <summary>
    /// Consumes the arguments from the front, so a repeated option takes its last value. Anything
    /// unrecognised gives null, and so does a port outside 0 to 65535: "--port 70000" fails the
    /// guard and falls to the default case.
    /// </summary>
    static ServerOptions? Parse(ReadOnlySpan<string> args)
    {
        var options = new ServerOptions { StateFolder = Path.Combine(AppContext.BaseDirectory, "state"), IsPopulated = true };
        while (!args.IsEmpty)
        {
            switch (args)
            {
                case ["--port", var text, ..] when ushort.TryParse(text, out var port):
                    options = options with { Port = port };
                    args = args[2..];
                    break;
                case ["--state", var folder, ..]:
                    // Made absolute because the printed command may be run from another directory.
                    options = options with { StateFolder = Path.GetFullPath(folder) };
                    args = args[2..];
                    break;
                case ["--developer", ..]:
                    options = options with { GrantsDeveloper = true };
                    args = args[1..];
                    break;
                default:
                    return null;
            }
        }

        return options;
    }

    static void WaitForStop()
    {
        using var stopped = new ManualResetEventSlim();
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
        stopped.Wait();

        void Stop(PosixSignalContext signal)
        {
            // Suppresses the default end of the process, so that Main can go on to dispose the
            // server and return 0.
            signal.Cancel = true;
            stopped.Set();
        }
    }
}
