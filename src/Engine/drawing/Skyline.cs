using SkiaSharp;

namespace Engine;

/// <summary>Packs rectangles of any size, in any order, into a square: each goes where it leaves the outline lowest.</summary>
sealed class Skyline(int side)
{
    // The outline of what is taken, from left to right. Each ledge reaches to the next one.
    readonly List<(int Left, int Level)> ledges = [(0, 0)];

    /// <summary>The corner of the room that it was given, or null when there is none.</summary>
    public SKPointI? Place(int width, int height)
    {
        var best = -1;
        var bestLevel = side - height + 1;
        for (var i = 0; i < ledges.Count && ledges[i].Left + width <= side; i++)
        {
            var level = HighestFrom(i, ledges[i].Left + width);
            if (level < bestLevel)
            {
                best = i;
                bestLevel = level;
            }
        }

        if (best < 0)
        {
            return null;
        }

        var corner = new SKPointI(ledges[best].Left, bestLevel);
        Raise(best, corner.X + width, bestLevel + height);
        return corner;
    }

    int HighestFrom(int first, int right)
    {
        var level = 0;
        for (var i = first; i < ledges.Count && ledges[i].Left < right; i++)
        {
            level = Math.Max(level, ledges[i].Level);
        }

        return level;
    }

    void Raise(int first, int right, int level)
    {
        var last = first;
        while (last + 1 < ledges.Count && ledges[last + 1].Left <= right)
        {
            last++;
        }

        var left = ledges[first].Left;
        var beyond = ledges[last].Level;
        ledges.RemoveRange(first, last - first + 1);
        ledges.InsertRange(first, [(left, level), (right, beyond)]);
    }
}
