namespace Puzzle;

/// <summary>One entry of a level's layout: column, row, colour code and <see cref="BubbleType"/>.</summary>
public sealed class Bubble
{
    public int x;
    public int y;

    /// <summary>A <see cref="BubbleColor"/>, two of them (see <see cref="ColorCode"/>), or the extra layers of wood.</summary>
    public int c;

    public int t;

    public Bubble()
    {
    }

    public Bubble(int x, int y, int c, int t) => (this.x, this.y, this.c, this.t) = (x, y, c, t);

    public Bubble(int x, int y, int c, BubbleType t) : this(x, y, c, (int)t)
    {
    }
}
