namespace QuibBloom;

/// <summary>A pager as its pages see it: how it wants their level buttons made and laid out.</summary>
public sealed record UIScrollPage(
    int packageWidth,
    int packageHeight,
    Vector2 levelSize,
    Vector2 packageMargin,
    Vector2 packageOffset,
    Func<SceneObject> levelTemplate);

/// <summary>One page of a pager: level buttons in a grid around its origin, row by row from the top left.</summary>
public sealed class PackagePage : Component
{
    readonly List<SceneObject> levels = [];

    /// <summary>Columns of the latest grid.</summary>
    public int packageWidth { get; private set; }

    /// <summary>Rows of the latest grid.</summary>
    public int packageHeight { get; private set; }

    public SceneObject? this[int index] => levels.ElementAtOrDefault(index);

    /// <summary>Makes the buttons that are missing. Those beyond a smaller grid stay where they are.</summary>
    public void Reset(UIScrollPage scrollPage)
    {
        packageWidth = scrollPage.packageWidth;
        packageHeight = scrollPage.packageHeight;
        var step = (scrollPage.levelSize + scrollPage.packageMargin) * new Vector2(1, -1);
        var first = scrollPage.packageOffset - step * new Vector2(packageWidth - 1, packageHeight - 1) / 2;
        for (var i = 0; i < packageWidth * packageHeight; i++)
        {
            if (i == levels.Count)
            {
                levels.Add(Object.Add(scrollPage.levelTemplate()));
            }

            levels[i].Position = first + step * new Vector2(i % packageWidth, i / packageWidth);
        }
    }
}
