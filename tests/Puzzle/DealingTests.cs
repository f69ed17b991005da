namespace Tests;

public class DealingTests
{
    const string Pair = " / y y y y y y y y y y / y y y y y y y y y y y";

    [Theory]
    [InlineData("r r r r r r r r r r r / g g g g g g g g g g", "Green")]
    [InlineData("r r r r r r r r r r r / g g g b y I M M M M", "Green")]
    [InlineData("r r r r r r r r r r r / M M M Hb Hb Hb g g y y", "Green Yellow")]
    public void TheFirstTwoBubblesHaveAMatchWithinReach(string board, string colors)
    {
        var dealt = Enumerable.Range(0, 40).Select(seed => Replay.Start(board, shots: "", palette: "rgby", seed: seed))
            .SelectMany(round => new[] { round.Current, round.Next });

        Assert.Equal(colors, string.Join(' ', dealt.Distinct().Order()));
    }

    [Fact]
    public void LaterBubblesMostlyLieOpenAndNeverOutOfView()
    {
        var board = "r r r r r r r r r r r" + string.Concat(Enumerable.Repeat(Pair, 6)) + " / g g g g g g g g g g";
        var dealt = Enumerable.Range(0, 300).Select(seed =>
        {
            var round = Replay.Start(board, shots: "bb", palette: "rgby", seed: seed);
            round.ShootBooster(0, BubbleType.Lightning);
            return round.Current;
        }).ToList();

        Assert.Equal([BubbleColor.Green, BubbleColor.Yellow], dealt.Distinct().Order());
        Assert.InRange(dealt.Count(color => color == BubbleColor.Green), 250, 290);
    }
}
