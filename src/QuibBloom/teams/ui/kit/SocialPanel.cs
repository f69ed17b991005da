namespace QorvPlatform.Tessar.Ui;

/// <summary>The board of the team and leaderboard screens: it stands in the wood and is as tall as the window allows.</summary>
public sealed class SocialPanel : SceneObject
{
    /// <summary>The room across for content.</summary>
    public const float InnerWidth = 9.4f;

    const float Width = 10.4f;
    const float RoomAbove = 1.35f;
    const float RoomBelow = 0.4f;
    const float TopInset = RoomAbove + 1;
    const float BottomInset = RoomBelow + 0.6f;

    public SocialPanel(string title, Action close)
    {
        Panel = new Panel(title, View.Height, close, Width) { Y = (RoomBelow - RoomAbove) / 2 };
        Content.Children.Add(Panel);
        Content.AddComponent<Utility.Global.MinMaxSafeArea>();
        Children.Add([new Scenery("forest"), Content]);
        Components.Add(new Ticker(Fit));
        Fit();
    }

    public Panel Panel { get; }

    /// <summary>Over the board, with its origin in the middle of the window.</summary>
    public SceneObject Content { get; } = new("Content");

    /// <summary>Keeps the children that far under the upper edge of the board's field.</summary>
    public static Anchor AtTop(float distance, params SceneObject[] children) =>
        new(0, 1) { Offset = new(0, -TopInset - distance), Children = { children } };

    public static Anchor AtBottom(float distance, params SceneObject[] children) =>
        new(0, -1) { Offset = new(0, BottomInset + distance), Children = { children } };

    /// <summary>A list that takes the board's whole field but for that much above and below it.</summary>
    public static TableView Table(float above, float below)
    {
        var table = new TableView(new(InnerWidth, 1)) { Y = (BottomInset + below - TopInset - above) / 2, Spacing = new(0.06f) };
        table.Add(new MeltingEdges(table, Palette.Paper, Palette.Cream));
        table.Components.Add(new Ticker(Stretch));
        Stretch();
        return table;

        void Stretch() => table.Size = new(InnerWidth, View.Height - TopInset - above - BottomInset - below);
    }

    void Fit()
    {
        Panel.Size = new(Width, View.Height - RoomAbove - RoomBelow);

        // The board reaches to the playfield's edge, beyond which the button would be cut.
        Panel.CloseButton.X = Width / 2 - 0.4f;
    }
}
