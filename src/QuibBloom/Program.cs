/*
 * Starts either a build tool or the game, depending on the arguments, and turns the outcome into
 * the process's exit code. Main matches a switch together with its exact number of arguments, so a
 * switch with too few or too many falls through to Play. Play ends with 0 for help or a good run,
 * 2 for bad arguments and 1 for a failed start or run.
 */
namespace QuibBloom;

static class Program
{
    const string Usage = "Usage: QuibBloom " + StartArguments.Usage;

    // The build runs the game with these switches to compile its assets.
    static int Main(string[] args) => args switch
    {
        [MasterCompiler.Switch, var texts, var output] => MasterCompiler.Run(texts, output),
        [MasterCompiler.Switch, var texts, var output, MasterCompiler.LenientSwitch] => MasterCompiler.Run(texts, output, true),
        [ArtPack.Switch, var svgs, var output] => ArtPack.Compile(svgs, output),
        [Splash.Switch, var output] => Splash.Compile(new QuibBloomGame(), output),
        _ => Play(args),
    };

    static int Play(string[] args)
    {
        // Made before the arguments are checked, because Tell needs its ProductName even when no
        // window opens.
        var game = new QuibBloomGame();
        var switches = new StartArguments(args);
        if (switches.WantsHelp)
        {
            return Tell(LogKind.Log, Usage, 0);
        }

        if (switches.Problem != null)
        {
            return Tell(LogKind.Error, $"{switches.Problem}\n{Usage}", 2);
        }

        try
        {
            new WindowHost(game, args).Run();
            return EnvironmentArgumentHelper.HasFailed ? 1 : 0;
        }
        catch (StartException error)
        {
            return Tell(LogKind.Error, error.Message, 1);
        }

        int Tell(LogKind kind, string text, int exitCode)
        {
            EngineLog.Write(kind, text);

            // Nobody is there to close the box of an unattended run.
            if (!EnvironmentArgumentHelper.IsAskedBy(args))
            {
                MessageBox.ShowWithoutTerminal(game.ProductName, text);
            }

            return exitCode;
        }
    }
}
