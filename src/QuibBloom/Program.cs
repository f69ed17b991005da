namespace QuibBloom;

static class Program
{
    // The build runs the game with the first two switches to compile its assets.
    static int Main(string[] args) => args switch
    {
        [MasterCompiler.Switch, var texts, var output] => MasterCompiler.Run(texts, output),
        [ArtPack.Switch, var svgs, var output] => ArtPack.Compile(svgs, output),
        _ => Play(args),
    };

    static int Play(string[] args)
    {
        try
        {
            return new WindowHost(new QuibBloomGame(), args).Run() ? 0 : 1;
        }
        catch (NoWindowException error)
        {
            EngineLog.Error(error.Message);
            return 1;
        }
    }
}
