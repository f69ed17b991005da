/*
 * Builds the backdrop that a popup fills with its own content, for a height the popup chooses. The
 * constructor makes the parts of both looks once, with light strings, snow and leaves. Dress then
 * picks pictures, hat and weather for a season, so it has to run before the board is seen and may
 * run again for another season. Corner lets the owner line up its own buttons with the close
 * button.
 */
namespace QuibBloom;

/// <summary>The board of every pass popup in its season's dress: frame, crest, title, and the quib in its hat.</summary>
sealed class PassBoard : SceneObject
{
    const float Width = 10.7f;
    const float LightsInset = 0.36f;

    readonly Sprite outerBg = new();
    readonly Sprite title = new();
    readonly Label caption = new("", Lettering.Title with { Size = 1.05f }) { Y = -0.86f, MaxWidth = 5.4f };
    readonly Sprite hat = new();
    readonly SceneObject christmasFrame = new("ChristmasFrame");
    readonly Emitter snow;
    readonly Emitter leaves;

    public PassBoard(float height, Action close)
    {
        var top = height / 2;
        outerBg.Size = new(Width, height);
        title.Y = top + 0.72f;
        title.Add(caption);
        Quib = new QuibView { Y = top + 0.2f, Zoom = 1.1f };
        Quib.Find("Rig")!.Add(hat);
        Corner = new(Width / 2 - 0.62f, top - 0.45f);
        snow = Weather.Snow(new(Width, height), rate: height / 2);
        leaves = Weather.Leaves(new(Width, height), rate: height / 9);
        StringLights(height);
        Children.Add([Quib, outerBg, christmasFrame, snow, leaves, title]);
        Add(new CloseButton { Position = Corner, Clicked = close, Order = 1 });
    }

    public QuibView Quib { get; }

    /// <summary>Where the close button is.</summary>
    public Vector2 Corner { get; }

    public void Dress(SeasonPassInfo season)
    {
        // Whatever is not Christmas gets the harvest look, so a further season type would need its
        // own case in each choice below.
        var isChristmas = season.type == SeasonPass.Type.Christmas;
        outerBg.Image = season.popupOutBg;
        title.Image = season.popupTitle;
        caption.Text = isChristmas ? "Christmas Pass" : "Harvest Pass";
        caption.Style = caption.Style with { OutlineColor = isChristmas ? Palette.Forest : Palette.Wine };
        hat.Image = isChristmas ? "christmas-hat" : "straw-hat";
        hat.Position = isChristmas ? new(0.06f, 0.72f) : new(0, 0.6f);
        christmasFrame.Active = snow.Active = isChristmas;
        leaves.Active = !isChristmas;
    }

    void StringLights(float height)
    {
        // A height of 16.3 gives 13 rows, from y 6 down to -6; 13.2 gives 10 rows, from 4.5 down
        // to -4.5. The blank top tile is 9.98 wide and so sets the strings' distance: they hang at
        // x -4.99 and 4.99.
        var rows = (int)(height - 2.4f);
        var tiler = new SeasonPassBgTiler(christmasFrame)
        {
            leftTile = new Sprite("pass-lights") { Size = new(1) },
            rightTile = new Sprite("pass-lights") { Size = new(1), Scale = new(-1, 1) },
            topTile = new Sprite { Size = new(Width - 2 * LightsInset, 1) },
            startPosition = new(LightsInset - Width / 2, (rows - 1) / 2f),
            horizontalCount = 2,
            verticalCount = rows,
        };
        tiler.Apply();
    }
}
