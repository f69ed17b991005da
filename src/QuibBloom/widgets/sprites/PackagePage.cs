namespace QuibBloom;

/// <summary>A pager as its pages see it: how it wants their level buttons made and laid out.</summary>
public sealed record UIScrollPage(
    int Columns, int Rows, Vector2 LevelSize, Vector2 Margin, Vector2 Offset, Func<SceneObject> MakeLevel);

/// <summary>One page of a pager: level buttons in a grid around its origin, row by row from the top left.</summary>
public sealed class PackagePage : Component
{
    readonly List<SceneObject> levels = [];

    public SceneObject? this[int index] => levels.ElementAtOrDefault(index);

    /// <summary>Makes the buttons that are missing. Those beyond a smaller grid stay where they are.</summary>
    public void Reset(UIScrollPage scrollPage)
    {
        var step = (scrollPage.LevelSize + scrollPage.Margin) * new Vector2(1, -1);
        var first = scrollPage.Offset - step * new Vector2(scrollPage.Columns - 1, scrollPage.Rows - 1) / 2;
        for (var i = 0; i < scrollPage.Columns * scrollPage.Rows; i++)
        {
            if (i == levels.Count)
            {
                levels.Add(Object.Add(scrollPage.MakeLevel()));
            }

            levels[i].Position = first + step * new Vector2(i % scrollPage.Columns, i / scrollPage.Columns);
        }
    }
}
