/*
 * Points the log at a writer that throws, and expects Info to return normally and the line to
 * reach the host's log all the same.
 */
using System.Text;

namespace Tests;

public class EngineLogTests
{
    [Fact]
    public void AClosedTerminalNeitherEndsTheGameNorKeepsALineFromItsListeners() => Fresh.Run(host =>
    {
        EngineLog.Output = new ClosedTerminal();
        EngineLog.Info("the game goes on");
        Assert.Equal("the game goes on", host.Log[^1].Text);
    });

    sealed class ClosedTerminal : TextWriter
    {
        public override Encoding Encoding => Encoding.UTF8;

        /// <summary>
        /// TextWriter's string overloads end in this one by default, so overriding it makes them
        /// fail too.
        /// </summary>
        public override void Write(char value) => throw new IOException("Input/output error");
    }
}
