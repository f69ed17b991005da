namespace QuibBloom;

/// <summary>Fills what a wide window shows beside the playfield.</summary>
internal sealed class SideScenery : SceneObject
{
    /// <summary>Reaches under the playfield, so that no seam opens between the two.</summary>
    const float Overlap = 0.05f;

    readonly Sprite[] sides;

    public SideScenery(string theme)
    {
        Wide = true;
        sides = [Side(theme, -1), Side(theme, 1)];
    }

    public void Arrange()
    {
        var room = View.Window.Right - View.Field.Right;
        Active = room > 0;
        foreach (var side in sides)
        {
            side.Size = new(Math.Max(side.Art?.Size.X ?? 0, room + Overlap), View.Height);
        }
    }

    Sprite Side(string theme, int sign) =>
        Add(new Sprite($"side-{theme}") { Pivot = new(0, 0.5f), X = sign * (View.Width / 2 - Overlap), Scale = new(sign, 1) });
}
