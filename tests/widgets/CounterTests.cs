/*
 * Checks the widgets that show numbers: the animated counter, labels counted by the director, and
 * the coin and lives displays. Each test runs in its own Fresh.Run, starts a count or changes the
 * stock behind a display, moves the host's time on and compares text, number and callbacks. The
 * times are chosen to fall inside or just after a count, so changing a duration means changing the
 * host.Run beside it.
 */
using System.Globalization;

namespace Tests;

public class CounterTests
{
    [Theory]
    [InlineData("en-US")]
    [InlineData("de-DE")]
    [InlineData("fr-FR")]
    [InlineData("ar-SA")]
    public void ACounterGoesOnFromTheNumberItShowsInAnyCulture(string culture) => Fresh.Run(host =>
    {
        CultureInfo.CurrentCulture = new(culture);
        var counter = World.Add(new NumberCounter(Lettering.Counter));
        counter.Show(0, 12_345);
        // Counts on from 12,345, whose grouping sign differs between cultures. Halfway the number
        // must lie strictly between both ends, which a count restarted from 0 or 12 would miss.
        counter.ShowFromCurrent(12_445, 1);
        host.Run(0.5);
        Assert.InRange(counter.CurrentNumber, 12_346, 12_444);
        host.Run(0.5);
        Assert.Equal("12,445", counter.Text);
    });

    [Fact]
    public void ACountersCallbackComesLaterOrNotAtAll() => Fresh.Run(host =>
    {
        var counter = World.Add(new NumberCounter(Lettering.Counter));
        List<string> heard = [];
        counter.Show(0, 100, 0, () => heard.Add("instant"));
        Assert.Equal(("100", 0), (counter.Text, heard.Count));
        counter.Show(0, 9, 1, () => heard.Add("cut off"));
        // Counting from 5 to 5 changes nothing, yet the callback still takes its 0.5 seconds:
        // absent at 0.4, there at 2.4. The later Show calls don't cancel it, while they do drop
        // the unfinished count to 9.
        counter.Show(5, 5, 0.5f, () => heard.Add("unchanged"));
        counter.Show(0, 9, 1, () => heard.Add("overtaken while hidden"));
        counter.Active = false;
        counter.Show(0, 7, 1, () => heard.Add("hidden"));
        host.Run(0.4);
        Assert.Equal(["instant"], heard);
        host.Run(2);
        Assert.Equal(["instant", "unchanged"], heard);
        Assert.Equal("7", counter.Text);
    });

    [Fact]
    public void TheDirectorCountsAnyLabelUnitByUnit() => Fresh.Run(host =>
    {
        _ = Director.Instance;
        var label = World.Add(new Label("1,000", Lettering.Counter));
        // Five units in 0.5 seconds make 0.1 seconds a unit. The first falls at once (999), and
        // two more by 0.25 seconds (997).
        TextLabelEx.instance!.IncreaseNumberWithAnimation(label, 995, 0.5f);
        Assert.Equal("999", label.Text);
        host.Run(0.25);
        Assert.Equal("997", label.Text);
        TextLabelEx.instance.IncreaseNumberWithAnimation(label, 3, 0);
        host.Run(1);
        Assert.Equal("3", label.Text);
    });

    [Fact]
    public void TheCoinCounterWaitsToBeRefreshedAndItsPlusCanBeTapped() => Fresh.Run(host =>
    {
        Wallet.Load();
        var taps = 0;
        var coins = World.Add(new TopCounter { OnPlus = () => taps++ });
        var before = Wallet.GetItemCount(ItemId.Coin);
        Wallet.Gain(ItemId.Coin, 50);
        host.Click(coins);
        // The wallet already holds 50 more, but the counter keeps the old number until Refresh.
        Assert.Equal((before, 1), (coins.counter.CurrentNumber, taps));
        coins.Refresh();
        host.Run(0.2);
        Assert.Equal(before + 50, coins.counter.CurrentNumber);
    });

    [Fact]
    public void TheLivesCounterFollowsTheLivesUnlessFrozen() => Fresh.Run(host =>
    {
        HeartSystem.Init(null);
        var info = World.Add(new HeartInfo());
        Assert.Equal(["MAX", "5"], Screen.Texts);
        HeartSystem.CurrentCount = 3;
        host.Run(55);
        Assert.Equal(["29:04", "3"], Screen.Texts);

        info.DisableRealtimeRefresh();
        HeartSystem.AddInfiniteMinutes(15);
        host.Run(2);
        Assert.Contains("3", Screen.Texts);
        info.ReviveRealtimeRefresh();
        info.Refresh();
        // Two of the 15 minutes' seconds are gone, so about 14:58 is left; the prefix leaves room
        // for a frame more or less.
        Assert.StartsWith("14:5", Assert.Single(Screen.Texts));

        HeartSystemTests.Pass(host, 15);
        Assert.Equal(["MAX", "5"], Screen.Texts);
    });
}
