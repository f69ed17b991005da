namespace Tests;

public class RoundTests
{
    [Fact]
    public void Pops_pay_single_falls_double_and_the_streak_a_tenth_a_step()
    {
        var round = Replay.Start("g . r r . . . r r / . y", shots: "rr");

        round.ShootAt(3, 1);
        Assert.Equal(3 * 10 + 20, round.Score);
        round.ShootAt(7, 1);
        Assert.Equal(50 + 3 * 11, round.Score);
    }

    [Fact]
    public void A_clear_sweeps_the_board_for_score_alone_and_pays_for_the_moves_left()
    {
        var round = Replay.Start("+g M Br r", clear: new() { moveCount = 5, isGetBaby = true });

        var turn = round.ShootAt(2, 1);

        Assert.Equal((true, 4, 2), (round.IsCleared, round.MovesLeft, turn.Count(Happening.Swept)));
        Assert.Equal(120 + 22 + 44 + 4 * 500, round.Score);
        Assert.Equal(2, round.Stars);
        Assert.Throws<InvalidOperationException>(() => round.Shoot(0));
    }

    [Theory]
    [InlineData("r r . M S W3 L C R", true)]
    [InlineData("r r . . I", false)]
    [InlineData("r r . . Hr", false)]
    public void Only_breakable_bubbles_keep_a_board_from_being_clear(string board, bool cleared)
    {
        var round = Replay.Start(board, clear: new() { moveCount = 1 });

        round.ShootAt(0, 1);

        Assert.Equal((cleared, cleared ? 1 : 0), (round.IsCleared, round.Stars));
    }

    [Fact]
    public void A_full_gauge_keeps_its_reward_through_a_miss_and_starts_again_when_it_is_shot()
    {
        var round =
            Replay.Start(string.Join(" / ", Enumerable.Repeat("g g g g g g g g g g", 20)), clear: new() { moveCount = 20 });
        void Hit() => Assert.True(round.ShootBooster(0, BubbleType.Firecracker).IsGood);
        void Miss() => Assert.False(round.ShootBooster(round.AngleTo(new Point(0, 20)), BubbleType.Lightning).IsGood);

        Hit();
        Miss();
        Assert.Equal((0, 0), (round.Streak, round.Gauge));
        for (var step = 0; step < Rules.StreakSteps; step++)
        {
            Assert.Null(round.Reward);
            Hit();
        }

        Miss();
        Assert.Equal((0, Rules.StreakSteps), (round.Streak, round.Gauge));
        round.ShootReward(0);
        Assert.Equal((null, 1), (round.Reward, round.Gauge));
    }

    [Fact]
    public void The_start_colours_come_first_and_a_colour_that_left_the_board_is_replaced()
    {
        var round = Replay.Start("r r . . g . y I", shots: "yrrr", palette: "rgby");
        round.Swap();
        Assert.Equal((BubbleColor.Red, BubbleColor.Yellow), (round.Current, round.Next));

        round.ShootAt(0, 1);

        Assert.Equal(BubbleColor.Yellow, round.Current);
        Assert.Contains(round.Next, new[] { BubbleColor.Green, BubbleColor.Yellow });
    }

    [Theory]
    [InlineData(0, 0, 0, 77, "unknown kind 77")]
    [InlineData(10, 1, 0, 0, "off the grid")]
    [InlineData(5, 5, 0, 0, "share the cell [5,5]")]
    [InlineData(1, 0, 7, 0, "colour code 7")]
    [InlineData(0, 2, 0, 1100, "over the edge")]
    [InlineData(4, 5, 0, 1100, "shares a cell")]
    [InlineData(1, 1, 0, 1101, "belongs to no wolf")]
    public void A_broken_layout_is_refused_with_its_reason(int x, int y, int c, int t, string reason)
    {
        Bubble[] layout = [new(5, 5, 0, 0), new(x, y, c, t)];

        Assert.Contains(reason, Assert.Throws<ArgumentException>(() => new Round(layout, new(), new(), 1)).Message);
    }

    [Fact]
    public void The_automatic_player_swaps_and_banks_a_shot_to_win_at_once()
    {
        var board = "g g M M M M M M M M M / . . M / . . . M / . . M / . . . M / . . M / . . . M / . . M";
        var round = Replay.Start(board, shots: "rg");

        var turn = new AutoPlayer(round).PlayTurn();

        Assert.True(round.IsCleared);
        Assert.True(turn.Landing.Bounces > 0);
    }

    [Fact]
    public void Turns_and_the_search_allocate_nothing()
    {
        var round = RandomBoards.Start(seed: 3, rows: 30);
        var player = new AutoPlayer(round, AutoPlayer.Human);
        player.PlayTurn();
        player.PlayTurn();

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var shot = 0; shot < 10; shot++)
        {
            player.PlayTurn();
        }

        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1000);
    }
}
