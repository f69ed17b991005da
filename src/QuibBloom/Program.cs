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
        var switches = new StartArguments(args);
        if (switches.WantsHelp)
        {
            Console.WriteLine(Usage);
            return 0;
        }

        if (switches.Problem != null)
        {
            Console.Error.WriteLine($"{switches.Problem}\n{Usage}");
            return 2;
        }

        try
        {
            return new WindowHost(new QuibBloomGame(), args).Run() && !EnvironmentArgumentHelper.HasFailed ? 0 : 1;
        }
        catch (NoWindowException error)
        {
            EngineLog.Error(error.Message);
            return 1;
        }
    }
}
