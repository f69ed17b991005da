/*
 * Checks the shipped levels against what they are meant to teach. Most tests go through
 * FirstShots, which tries a fan of opening angles on a fresh round and yields the resulting turns,
 * so a lesson passes if at least one opening shot shows the event. The gauge test plays whole
 * rounds with an AutoPlayer instead, and the cloud test looks at the layouts alone.
 */
namespace Tests;

/// <summary>Each shipped lesson lets the player see what its hint says.</summary>
public class LessonTests
{
    static readonly List<Data.Level> Levels = MasterFile.Load(MasterFile.PathOf(DataSet.Master)).AllLevels;

    [Theory]
    [InlineData(5, Happening.Collected, BubbleType.Carrot)]
    [InlineData(11, Happening.Fell, BubbleType.Metal)]
    [InlineData(13, Happening.Exploded, BubbleType.Fire)]
    [InlineData(16, Happening.Exploded, BubbleType.Firecracker)]
    [InlineData(18, Happening.Exploded, BubbleType.Lightning)]
    [InlineData(31, Happening.Thawed, BubbleType.Normal)]
    [InlineData(51, Happening.MovesChanged, BubbleType.Plus)]
    [InlineData(71, Happening.Pricked, BubbleType.Normal)]
    [InlineData(131, Happening.Turned, BubbleType.Morph)]
    [InlineData(221, Happening.Turned, BubbleType.GhostDisable)]
    [InlineData(341, Happening.Chipped, BubbleType.Wood)]
    [InlineData(401, Happening.Pricked, BubbleType.Normal)]
    [InlineData(521, Happening.MovesChanged, BubbleType.Minus)]
    [InlineData(611, Happening.Peeled, BubbleType.Normal)]
    [InlineData(641, Happening.Repainted, BubbleType.Normal)]
    public void TheFirstShotCanTryIt(int number, Happening what, BubbleType kind) =>
        Assert.Contains(FirstShots(number).SelectMany(turn => turn.Events), seen => seen.What == what && seen.Piece.Type == kind);

    /// <summary>
    /// Enough bubbles match in total, but too few once the rainbows are left out, so the rainbow
    /// made the difference.
    /// </summary>
    [Fact]
    public void TheFirstRainbowMakesAMatchThatWouldFailWithoutIt() => Assert.Contains(FirstShots(41), turn =>
        turn.Count(Happening.Matched) >= Rules.MatchSize
        && turn.Events.Count(seen => seen is { What: Happening.Matched, Piece.Type: not BubbleType.Rainbow }) < Rules.MatchSize);

    [Fact]
    public void TheFirstCloudCanBeBurstAndDropsWhatItHolds() => Assert.Contains(FirstShots(281), turn =>
        turn.Events.Any(seen => seen is { What: Happening.Broken, Piece.Type: BubbleType.Cloud })
        && turn.Count(Happening.Fell) > 3);

    /// <summary>
    /// At least 24 of 40 seeded rounds must earn the reward while a shot is still left to use it;
    /// one earned with the last shot doesn't count.
    /// </summary>
    [Fact]
    public void MostPlayersFillTheGaugeOnTheLevelThatTeachesIt() => Assert.InRange(Enumerable.Range(0, 40).Count(seed =>
    {
        var round = Start(Rules.FirstGaugeLevel, seed);
        var player = new AutoPlayer(round, AutoPlayer.Human, seed);
        while (round is { CanShoot: true, Reward: null })
        {
            player.PlayTurn();
        }

        return round.CanShoot;
    }), 24, 40);

    [Fact]
    public void WhereverThereAreCloudsSomethingHangsOnThemAlone() => Assert.All(Levels, level =>
    {
        // With the clouds taken out, something must come loose. An unchanged length means the
        // level has no clouds, and it passes.
        var rest = Array.FindAll(level.bubbles, bubble => bubble.t != (int)BubbleType.Cloud);
        Assert.True(rest.Length == level.bubbles.Length || BoardLayout.FindLoose(rest).Count > 0, level.key);
    });

    /// <summary>
    /// Level numbers start at 1, list positions at 0.
    /// </summary>
    static Round Start(int number, int seed = 0) =>
        new(Levels[number - 1].bubbles, Levels[number - 1].clearCondition, Levels[number - 1].boardCondition, seed);

    static IEnumerable<Turn> FirstShots(int number)
    {
        // The angles run from -1.4 to 1.4 in steps of 0.02. Each shot is played on a copy, so all
        // start from the same untouched board.
        var round = Start(number);
        return Enumerable.Range(-70, 141).Select(step => step * 0.02f)
            .Where(angle => round.IsForeseeable(angle, round.Trace(angle))).Select(angle => round.Copy().Shoot(angle));
    }
}
