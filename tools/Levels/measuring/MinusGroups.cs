namespace Levels;

/// <summary>The Minus bubbles that hang together: whoever pops one of a group loses the moves of all.</summary>
static class MinusGroups
{
    /// <summary>A match that costs more ends a game that was going well.</summary>
    public const int MostAtOnce = 3;

    /// <summary>The most that one match can pop, whether it is in the group already or joined by the shot.</summary>
    public static int Largest(Level level)
    {
        var canvas = Canvas.Of(level);
        bool IsMinus(Point cell) => canvas.Pieces.GetValueOrDefault(cell).Type == BubbleType.Minus;
        int CountAt(Point cell, ColorSet color) => canvas.Flood(cell, next => (canvas.Pieces[next].Matches & color) != 0).Count(IsMinus);

        var shots = Enumerable.Range(0, canvas.Depth + 1).SelectMany(Canvas.Row).Where(cell => !canvas.Pieces.ContainsKey(cell));
        return !canvas.Pieces.Keys.Any(IsMinus) ? 0 : shots.Concat(canvas.Pieces.Keys.Where(IsMinus)).Max(cell =>
            level.boardCondition.color!.Select(ColorSets.FromCode)
                .Where(color => !IsMinus(cell) || canvas.Pieces[cell].Colors == color)
                .Select(color => CountAt(cell, color)).DefaultIfEmpty().Max());
    }
}
