/*
 * Checks that StartArguments reports a Problem for switches it can't accept, and passes over
 * arguments meant for the game.
 */
namespace Tests;

public class StartArgumentsTests
{
    [Theory]
    [InlineData("--data")]
    [InlineData("--data=foo")]
    [InlineData("--data", "")]
    [InlineData("--data", "--cpu")]
    [InlineData("--dat", "foo")]
    [InlineData("--config", "no such folder")]
    public void AMistypedSwitchIsRefused(params string[] arguments) => Assert.NotNull(new StartArguments(arguments).Problem);

    [Fact]
    public void LinksAndPairsAreLeftToTheGame()
    {
        // The current folder exists, so "--config" is accepted here, and "level=3" passes although
        // "--data=foo" is refused.
        var switches = new StartArguments(["level=3", "--data", "saves", "quibbloom://gift?id=1", "--cpu", "--config", "."]);

        Assert.Null(switches.Problem);
        Assert.Equal(("saves", ".", true), (switches.DataFolder, switches.ConfigFolder, switches.WithoutGpu));
    }
}
