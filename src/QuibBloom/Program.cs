namespace QuibBloom;

static class Program
{
    static int Main(string[] args)
    {
        // The build runs the game this way to compile its levels.
        if (args is [MasterCompiler.Switch, var texts, var output])
        {
            return MasterCompiler.Run(texts, output);
        }

        new WindowHost(new QuibBloomGame(), args).Run();
        return 0;
    }
}
