namespace QuibBloom;

/// <summary>In the Christmas season some bubbles wear hats, which the season pass collects.</summary>
internal static class ChristmasHats
{
    public static void HandOut(BoardView board, SeasonPassInfo season)
    {
        var eligible = board.Bubbles.Where(bubble => bubble.Piece.Type == BubbleType.Normal).ToArray();
        Chance.Source.Shuffle(eligible);
        foreach (var bubble in eligible.Take(season.HatsAmong(eligible.Length)))
        {
            bubble.WearHat();
        }
    }
}
