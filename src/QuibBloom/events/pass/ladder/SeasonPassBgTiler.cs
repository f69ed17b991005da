/*
 * Copies template sprites along the edges of a grid and adds the copies to root. Set the tiles,
 * counts and start position first, then call Apply, which hides the templates. Revert clears root
 * and shows them again, and belongs between two Apply calls, or the copies pile up.
 */
namespace QuibBloom;

/// <summary>Lays copies of four tiles around a rectangle. A tile without a picture only lends its size.</summary>
public sealed class SeasonPassBgTiler(SceneObject root)
{
    public Sprite leftTile = new();
    public Sprite rightTile = new();
    public Sprite topTile = new();
    public Sprite bottomTile = new();

    /// <summary>The middle of the tile at the top left.</summary>
    public Vector2 startPosition;

    public int horizontalCount;
    public int verticalCount;

    public void Apply()
    {
        for (var column = 0; column < horizontalCount; column++)
        {
            Lay(topTile, column, 0);
            Lay(bottomTile, column, verticalCount - 1);
        }

        for (var row = 0; row < verticalCount; row++)
        {
            Lay(leftTile, 0, row);
            Lay(rightTile, horizontalCount - 1, row);
        }

        ShowTemplates(false);
    }

    public void Revert()
    {
        // Takes away whatever root holds, so root should hold nothing but tiles.
        root.DestroyChildren();
        ShowTemplates(true);
    }

    void Lay(Sprite tile, int column, int row)
    {
        if (tile.Art != null)
        {
            // Columns are as far apart as the top tile is wide, and rows as the left tile is high,
            // whichever tile is laid. Both sizes therefore matter even without a picture.
            var place = startPosition + new Vector2(topTile.Size.X * column, -leftTile.Size.Y * row);
            root.Add(new Sprite(tile.Art) { Position = place, Size = tile.Size, Scale = tile.Scale });
        }
    }

    void ShowTemplates(bool isShown) => Array.ForEach([leftTile, rightTile, topTile, bottomTile], tile => tile.Active = isShown);
}
