namespace QuibBloom;

/// <summary>How a pager wants the level buttons of its pages made and laid out.</summary>
public sealed record PackageGrid(
    int Columns, int Rows, Vector2 LevelSize, Vector2 Margin, Vector2 Offset, Func<SceneObject> MakeLevel);

/// <summary>One page of a pager: level buttons in a grid around its origin, row by row from the top left.</summary>
public sealed class PackagePage : Component
{
    readonly List<SceneObject> levels = [];

    public SceneObject? this[int index] => levels.ElementAtOrDefault(index);

    /// <summary>Makes the buttons that are missing. Those beyond a smaller grid stay where they are.</summary>
    public void Reset(PackageGrid grid)
    {
        var step = (grid.LevelSize + grid.Margin) * new Vector2(1, -1);
        var first = grid.Offset - step * new Vector2(grid.Columns - 1, grid.Rows - 1) / 2;
        for (var i = 0; i < grid.Columns * grid.Rows; i++)
        {
            if (i == levels.Count)
            {
                levels.Add(Object.Add(grid.MakeLevel()));
            }

            levels[i].Position = first + step * new Vector2(i % grid.Columns, i / grid.Columns);
        }
    }
}
