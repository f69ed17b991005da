namespace QuibBloom;

/// <summary>
/// A picture cut in nine by shares of its size. Scaling stretches its middle while its borders keep their size.
/// </summary>
public sealed class SpriteExpand : Mesh
{
    /// <summary>The middle, in shares of the picture.</summary>
    public Rect marginRate = new(0.1f, 0.1f, 0.9f, 0.9f);

    /// <summary>The part of the picture that is used.</summary>
    public Rect uvRate = new(0, 0, 1, 1);

    public SpriteExpand(string image) : base(image) => Components.Add(new OnStart(Commit));

    /// <summary>Cuts the picture anew for the present settings and scale.</summary>
    public void Commit()
    {
        Corners.Clear();
        if (Art == null || Scale.X == 0 || Scale.Y == 0)
        {
            return;
        }

        Vector2 low = new(marginRate.Left, marginRate.Bottom), high = new(marginRate.Right, marginRate.Top);
        Vector2[] cuts = [Vector2.Zero, low, high, Vector2.One];
        var scale = Vector2.Abs(Scale);
        Vector2[] places = [Vector2.Zero, low / scale, Vector2.One - (Vector2.One - high) / scale, Vector2.One];
        for (var cell = 0; cell < 9; cell++)
        {
            var (row, column) = Math.DivRem(cell, 3);
            AddQuad(At(column, row), At(column, row + 1), At(column + 1, row + 1), At(column + 1, row));
        }

        Vertex At(int column, int row) => new(
            new Vector2(places[column].X - 0.5f, places[row].Y - 0.5f) * Art.Size,
            new Vector2(uvRate.Left, uvRate.Bottom) + new Vector2(cuts[column].X, cuts[row].Y) * uvRate.Size);
    }
}
