namespace QuibBloom
{
    static class Program
    {
        static void Main() { }
    }
}
namespace QorvModule { static class Placeholder; }
namespace QorvPlatform.Diagnostics { static class Placeholder; }
namespace Puzzle { static class Placeholder; }
