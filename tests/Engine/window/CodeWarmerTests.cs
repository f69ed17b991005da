/*
 * Warms a fake assembly whose GetTypes throws, and expects Warm to return normally and leave the
 * message as a warning in the host's log.
 */
using System.Reflection;

namespace Tests;

public class CodeWarmerTests
{
    [Fact]
    public void AnAssemblyThatCannotBeLoadedEndsNothing() => Fresh.Run(host =>
    {
        CodeWarmer.Warm([new Missing()]);
        Assert.Contains(host.Log, line => line.Kind == LogKind.Warning && line.Text.Contains("No such file"));
    });

    sealed class Missing : Assembly
    {
        public override AssemblyName GetName(bool copiedName) => new("Missing");

        public override Type[] GetTypes() => throw new FileNotFoundException("No such file");
    }
}
