using QorvModule.Frothel;

namespace Levels;

/// <summary>
/// The three boosters that suit a board. Each has its own place in the bar: the guide or a rainbow on the left, fire in the
/// middle, a firecracker or lightning on the right.
/// </summary>
static class BoosterChoice
{
    const int Games = 12;

    /// <summary>What a piece of the mission counts for, in bubbles.</summary>
    const int Target = 7;

    /// <summary>
    /// Lightning clears more nearly everywhere. A firecracker that comes this near to it makes good use of a narrow board.
    /// </summary>
    const double CrackerShare = 2 / 3.0;

    public static int[] For(Level level, Place place)
    {
        var guide = 0.0;
        var rainbow = 0.0;
        var cracker = 0.0;
        var lightning = 0.0;
        for (var seed = 0; seed < Games; seed++)
        {
            var round = new Round(level.bubbles, level.clearCondition, level.boardCondition, seed, place.HasGauge);
            var player = new AutoPlayer(round, AutoPlayer.Human, seed);
            var forecast = new Forecast(round);
            var turns = 0;
            var gained = 0.0;
            while (round.CanShoot)
            {
                var all = Landings(player.Scorer, foreseeableOnly: false);
                var seen = Landings(player.Scorer, foreseeableOnly: true);
                var plain = BestOfReady(seen);
                turns++;
                guide += Math.Max(0, BestOfReady(all) - plain);
                gained += Best(seen, new Piece(BubbleType.Rainbow)) - plain;
                cracker += Best(seen, new Piece(BubbleType.Firecracker));
                lightning += Best(seen, new Piece(BubbleType.Lightning));
                player.PlayTurn();
            }

            // A rainbow is shot once, while the guide stays for the rest of the level.
            rainbow += gained / turns;

            int BestOfReady(List<Landing> landings) => Math.Max(
                Best(landings, new Piece(BubbleType.Normal, round.Current.ToSet())),
                Best(landings, new Piece(BubbleType.Normal, round.Next.ToSet())));

            int Best(List<Landing> landings, Piece shot) => landings.Max(landing =>
                forecast.Of(landing, shot).Events.Where(happened => happened.IsGain).Sum(happened =>
                    happened.Piece.Type is BubbleType.Baby or BubbleType.Carrot or BubbleType.Wolf ? Target : 1));
        }

        BubbleItems[] items =
        [
            guide > rainbow ? BubbleItems.Superguide : BubbleItems.Rainbow,
            BubbleItems.Fire,
            cracker > CrackerShare * lightning ? BubbleItems.Firecracker : BubbleItems.Lightning,
        ];
        return [.. items.Select(item => (int)item)];
    }

    static List<Landing> Landings(Frothel scorer, bool foreseeableOnly) =>
        [.. scorer.ScoreShots(foreseeableOnly, maySwap: false).Select(shot => shot.Landing).Distinct()];
}
