/*
 * Loads the compiled master data once and checks the promises that other parts of the game build
 * on: where a bubble kind first appears, where episodes start and what they cost in stars, which
 * boosters a level lists, and how varied the boards are. Most tests only read the data through
 * Levels or LevelsWithEvents, which adds the levels of the event packs. Tests that need a board or
 * a shot get a fresh Round from Start. AssertTaught joins both ways, finding the first level with
 * a trait and then looking at its board as the player sees it.
 */
using static Puzzle.BubbleType;

namespace Tests;

/// <summary>What the map, the hints and the quests rely on in the levels that the build has compiled.</summary>
public class ShippedLevelTests
{
    /// <summary>
    /// Compared with a strict "greater than", so a board whose lowest row is 20 shows rows 12 to
    /// 20, which is nine.
    /// </summary>
    const int RowsInView = 9;

    static readonly Data.Root Root = MasterFile.Load(MasterFile.PathOf(DataSet.Master));

    static List<Data.Level> Levels => Root.AllLevels;

    static IEnumerable<Data.Level> LevelsWithEvents => Levels.Concat(Root.eventPacks.SelectMany(pack => pack.levels));

    /// <summary>
    /// The number counts levels from one. Where two kinds are given, either of them counts as the
    /// first appearance.
    /// </summary>
    [Theory]
    [InlineData(2, Baby)]
    [InlineData(5, Carrot)]
    [InlineData(11, Metal)]
    [InlineData(13, Fire)]
    [InlineData(16, Firecracker)]
    [InlineData(18, Lightning)]
    [InlineData(20, Wolf)]
    [InlineData(31, Ice)]
    [InlineData(71, Spike)]
    [InlineData(131, Morph)]
    [InlineData(221, GhostEnable, GhostDisable)]
    [InlineData(281, Cloud)]
    [InlineData(341, Wood)]
    [InlineData(401, SpikeEnable, SpikeDisable)]
    [InlineData(521, Minus)]
    [InlineData(611, Duo)]
    [InlineData(641, Paint)]
    public void AKindFirstAppearsWhereItsHintPoints(int number, params BubbleType[] kinds) =>
        AssertTaught(number, piece => kinds.Contains(piece.Type));

    [Fact]
    public void PurpleAndOrangeFirstAppearWhereTheirHintPoints()
    {
        AssertTaught(191, piece => (piece.Colors & (ColorSet.Purple | ColorSet.Orange)) != 0);
        // The colours a level allows must change at the same level as its board. FindIndex counts
        // from zero, so 190 is level 191.
        Assert.Equal(190, Levels.FindIndex(level => level.boardCondition.color!.Max() >= (int)BubbleColor.Purple));
    }

    [Fact]
    public void TheFirstHintsCanBeFollowed()
    {
        var first = Start(Levels[0]);
        // X is passed to Atan2 before Y, so the angle is measured from the Y axis and 0 is a
        // straight shot.
        var toHint = Board.Center(TutorialInfo.GetTutorial(1)!.point) - first.Shooter;
        Assert.True(first.Shoot(MathF.Atan2(toHint.X, toHint.Y)).IsGood);

        // In the third level the straight shot is good only after a swap. A second round is
        // started because the first has already spent its shot.
        Assert.False(Start(Levels[2]).Shoot(0).IsGood);
        var swapped = Start(Levels[2]);
        swapped.Swap();
        Assert.True(swapped.Shoot(0).IsGood);
    }

    [Fact]
    public void ReleasedEpisodesKeepTheirPlacesAndEveryEpisodeCanBeOpenedByStars()
    {
        // Progress is saved by place. Levels and episodes may be added at the end.
        int[] starts = [0, 10, 20, 30, 40, 50, .. Enumerable.Range(0, 20).Select(i => 70 + 30 * i)];
        // There are 26 starts: 0 to 50 in tens, then 70 to 640 in thirties. Packages after those
        // may start anywhere, but fewer than 26 make the slice throw.
        var released = Root.packages[..starts.Length];
        Assert.Equal(starts, released.Select(pack => pack.levels[0].levelNumber));
        Assert.Equal(starts, released.Select(pack => pack.unLockStarCount));
        // The number of the first level, counted from zero, is also the number of levels before
        // it. The price may not exceed the stars those can give, so the first episode must cost 0.
        Assert.All(Root.packages, pack =>
            Assert.InRange(pack.unLockStarCount, 0, LevelTool.MaxStars * pack.levels[0].levelNumber));
    }

    [Fact]
    public void EveryLevelListsABoosterForEachPlaceAndEachBoosterTheLevelThatOpensIt()
    {
        // Single throws for an item that no booster has, or that two have, so this checks the ids
        // as well as the order of the places.
        Assert.All(LevelsWithEvents, level => Assert.Equal([-1, 0, 1], level.boardCondition.item!
            .Select(item => Booster.All.Single(booster => (int)booster.Item == item).Place)));
        Assert.All(Enumerable.Range(1, 5), item =>
            Assert.Contains(item, Levels[TutorialInfo.GetItemTutorialNumber(item) - 1].boardCondition.item!));
    }

    [Fact]
    public void WhatTheQuestsCountComesBackEveryFewLevels()
    {
        // The window slides by one level, so a goal or the colour red may be absent from at most
        // seven levels in a row.
        for (var first = 0; first + 8 <= Levels.Count; first++)
        {
            var few = Levels.GetRange(first, 8);
            Assert.Contains(few, level => level.clearCondition.isGetBaby);
            Assert.Contains(few, level => level.clearCondition.isGetCarrot);
            Assert.Contains(few, level => level.boardCondition.color!.Contains((int)BubbleColor.Red));
        }
    }

    [Fact]
    public void NoTwoLevelsHaveTheSameBoard() =>
        Assert.Distinct(LevelsWithEvents.Select(level => BoardText.Write(level.bubbles)));

    [Fact]
    public void NoShapeOpensTwoLevelsOfOneEvening()
    {
        const int Evening = 30;
        // A board is reduced to its outline, without kinds or colours. Doubling x and adding one
        // on odd rows turns the half-cell shift into whole numbers, and Up counts from the lowest
        // row. With the lowest row at 7, the cell x 3, y 5 becomes Side 7, Up 2. Sorting makes the
        // order in the data irrelevant.
        var openings = Levels.ConvertAll(level => string.Join(' ', level.bubbles.Select(bubble => (
            Side: 2 * bubble.x + (bubble.y & 1), Up: level.bubbles.Max(other => other.y) - bubble.y))
            .Where(cell => cell.Up < RowsInView).Order()));
        // A window holds 31 levels, so two equal outlines must lie at least 31 levels apart.
        Assert.All(Enumerable.Range(0, Levels.Count - Evening), first => Assert.Distinct(openings.GetRange(first, Evening + 1)));
    }

    [Fact]
    public void NoMatchCostsMoreThanThreeMinusBubbles()
    {
        var group = new SlotSet();
        Assert.All(LevelsWithEvents, level =>
        {
            var board = Start(level).Board;
            // The search starts once from each minus bubble, in its own colours. The lower bound
            // of 1 is that bubble itself.
            Assert.All(board.Pieces().Where(entry => entry.Piece.Type == Minus), entry =>
            {
                Impact.FindGroup(board, Slots.Of(entry.Cell), entry.Piece.Colors, group);
                Assert.InRange(Enumerable.Range(0, group.Count).Count(i => board[group[i]].Type == Minus), 1, 3);
            });
        });
    }

    /// <summary>
    /// One win among the seeds 0 to 29 is enough, and Any stops at the first. The key of the level
    /// is the message on failure.
    /// </summary>
    [Fact]
    public void TheAutomaticPlayerClearsEveryLevelWithinItsMoves() => Parallel.ForEach(LevelsWithEvents, level => Assert.True(
        Enumerable.Range(0, 30).Any(seed => new AutoPlayer(Start(level, seed), AutoPlayer.Human, seed).PlayToEnd()), level.key));

    static Round Start(Data.Level level, int seed = 0) => new(
        level.bubbles, level.clearCondition, level.boardCondition, seed,
        hasGauge: LevelTool.IsEventLevel(level) || level.levelNumber + 1 >= Rules.FirstGaugeLevel);

    static void AssertTaught(int number, Func<Piece, bool> isNew)
    {
        // A kind taught after this level may not occur in any event level, where a player could
        // meet it before its hint. Metal at 11 is exempt, while Spike at 71 is checked.
        const int EventOpensAt = 60;
        bool Holds(Data.Level level) => level.bubbles.Select(Piece.From).Any(isNew);
        Assert.Equal(number, Levels.FindIndex(Holds) + 1);
        Assert.True(number <= EventOpensAt || !Root.eventPacks.SelectMany(pack => pack.levels).Any(Holds));

        var board = Start(Levels[number - 1]).Board;
        // The new piece must be visible at the start, so pieces above the bottom nine rows do not
        // count.
        var inView = board.Pieces().Where(entry => isNew(entry.Piece) && entry.Cell.Y > board.LowestRow - RowsInView).ToList();
        Assert.NotEmpty(inView);
        if (TutorialInfo.GetTutorial(number) is { arrowType: "point" } hint)
        {
            Assert.Contains(hint.point, inView.Select(entry => entry.Cell));
        }
    }
}
