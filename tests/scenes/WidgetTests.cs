/*
 * Checks that Widget.Create derives the template name from the class, DialHandler giving
 * "widgets/Dial", and logs that name when no template exists.
 */
namespace Tests;

public class WidgetTests
{
    [Fact]
    public void AWidgetIsFoundByItsClassNameAndAMissingOneIsNamedInTheLog() => Fresh.Run(host =>
    {
        Assert.Null(Widget.Create<DialHandler>());
        Assert.Contains("widgets/Dial", Assert.Single(host.TakeErrors()));

        Probes.Register<DialHandler>("widgets/Dial");
        Assert.True(Widget.Create<DialHandler>()!.IsRunning);
    });

    sealed class DialHandler : Component, IWidget;
}
