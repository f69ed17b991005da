namespace Levels;

/// <summary>A level without one of its kinds, to see what that kind does to it.</summary>
static class Undressed
{
    /// <summary>Each piece of the kind becomes a plain bubble: of its own colour, or else of that around it.</summary>
    public static Level Of(Level level, BubbleType kind)
    {
        var canvas = Canvas.Of(level);
        foreach (var (cell, piece) in canvas.Pieces.Where(entry => Curriculum.KindOf(entry.Value) == kind).ToList())
        {
            var colors = piece.Colors == ColorSet.None ? canvas.ColorAround(cell) : piece.Colors;
            canvas.Paint(cell, colors == ColorSet.None ? (BubbleColor)level.boardCondition.color![0] : colors.First());
        }

        return new Level
        {
            bubbles = canvas.ToLayout(),
            clearCondition = level.clearCondition,
            boardCondition = level.boardCondition,
        };
    }
}
