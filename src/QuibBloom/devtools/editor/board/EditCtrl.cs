namespace QuibBloom;

/// <summary>The editor's board: a hundred rows of cells, and the bubbles that have been put on them.</summary>
public sealed partial class EditCtrl : Component
{
    const float TopMargin = 0.85f;

    /// <summary>The board stands left of the middle, to leave room for the row numbers.</summary>
    const float Aside = -0.45f;

    public static readonly Vector2 ViewSize = new(12.7f, 18.9f);

    static readonly Point Nowhere = new(-1, -1);
    static readonly float TopY = ViewSize.Y / 2 - TopMargin;

    /// <summary>The opening through which the board is seen.</summary>
    public readonly Mask viewCamera = new(ViewSize) { CornerRadius = 0.35f };

    /// <summary>Its position and scale are the pan and the zoom.</summary>
    public readonly SceneObject board = new("Board") { Position = new(Aside, TopY) };

    public BubbleHandler?[,] grid = new BubbleHandler?[Coordinate.width, Coordinate.height];

    /// <summary>The brush; only its colour and kind count.</summary>
    public Bubble currentBubble = new();

    public Data.Level? currentLevel;
    public readonly List<DefaultBoardHandler> defaultBoardWidgets = [];
    public readonly List<LineNumberShower> lineNumberWidgets = [];
    public Point prevPoint = Nowhere;

    readonly SceneObject bubbles = new("Bubbles") { Order = 1 };

    static IEnumerable<Point> AllCells => Enumerable.Range(0, Coordinate.height).SelectMany(Row);

    /// <summary>An empty board and a red brush.</summary>
    public void Init()
    {
        Coordinate.sizeX = View.Width / Coordinate.width;
        Coordinate.sizeY = Coordinate.sizeX * Coordinate.RowPitch;
        RemoveBubbles();
        currentBubble = new Bubble();
        if (defaultBoardWidgets.Count > 0)
        {
            return;
        }

        defaultBoardWidgets.AddRange(
            AllCells.Select(cell => Make<DefaultBoardHandler>(board, "DefaultBoard", Coordinate.PuzzleToWorld(cell))));
        var right = Coordinate.PuzzleToWorld(Coordinate.width, 0).X;
        for (var row = 0; row < Coordinate.height; row++)
        {
            lineNumberWidgets.Add(Make<LineNumberShower>(board, "Line", new(right, -Coordinate.sizeY * row)));
            lineNumberWidgets[row].SetText(row);
        }
    }

    public void LevelLoad(Data.Level level)
    {
        currentLevel = level;
        foreach (var bubble in level.bubbles.Where(bubble => Coordinate.IsValid(bubble.x, bubble.y)))
        {
            Show(bubble);
        }
    }

    /// <summary>Row by row, from the left.</summary>
    public Bubble[] GetBubbles() => [.. AllCells.Select(At).OfType<Bubble>()];

    public void Delete()
    {
        RemoveBubbles();
        defaultBoardWidgets.ForEach(cell => cell.Object.Destroy());
        defaultBoardWidgets.Clear();
        lineNumberWidgets.ForEach(number => number.Object.Destroy());
        lineNumberWidgets.Clear();
    }

    protected override void Build()
    {
        surface.Pressed = surface.Dragged = point => Work(point, erases: false);
        surface.SecondaryPressed = point => Work(point, erases: true);
        board.Add(bubbles);
        viewCamera.Children.Add([new Box(ViewSize, Palette.Night), board, surface]);
        Object.Add(viewCamera);
    }

    static IEnumerable<Point> Row(int y) => Enumerable.Range(0, Coordinate.RowWidth(y)).Select(x => new Point(x, y));

    static T Make<T>(SceneObject parent, string name, Vector2 position) where T : Component
    {
        var widget = Widget.Create<T>(parent)!;
        widget.Object.Name = name;
        widget.Object.Position = position;
        widget.Object.Zoom = Coordinate.sizeX;
        return widget;
    }

    Bubble? At(Point cell) => Coordinate.IsValid(cell) ? grid[cell.X, cell.Y]?.bubbleInfo : null;

    void Show(Bubble bubble)
    {
        var view = Make<BubbleHandler>(bubbles, "bubble", Coordinate.PuzzleToWorld(bubble.x, bubble.y));
        view.SetData(bubble, BubbleState.Stay);

        // His den must not hide a bubble that is in its way.
        view.Object.Order = bubble.t == (int)BubbleType.Wolf ? -1 : 0;
        grid[bubble.x, bubble.y] = view;
    }

    void RemoveBubbles()
    {
        bubbles.DestroyChildren();
        Array.Clear(grid);
    }
}
