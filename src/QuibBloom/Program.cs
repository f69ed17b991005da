namespace QuibBloom
{
    static class Program
    {
        static int Main(string[] args) => args is [MasterCompiler.Switch, var texts, var output] ? MasterCompiler.Run(texts, output) : 0;
    }
}
namespace QorvModule { static class Placeholder; }
namespace QorvPlatform.Diagnostics { static class Placeholder; }
namespace Puzzle { static class Placeholder; }
