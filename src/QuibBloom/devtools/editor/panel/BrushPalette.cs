/*
 * Builds the grid of brushes from which the designer picks what to paint. The constructor makes
 * one toggle for each brush with its colour code, bubble type and the scene's handler. A click
 * only calls that handler; a ticker on the tile then compares the tile with the board's current
 * bubble, which alone decides what is lit. So a brush chosen by other means lights up as well.
 */
namespace QuibBloom;

/// <summary>A tile for each brush, showing the bubble that it would paint now. The one in hand is lit.</summary>
sealed class BrushPalette : Grid
{
    const float WolfZoom = 0.4f;

    static readonly Vector2 Tile = new(1.42f, 1.62f);
    static readonly TextStyle Caption = new(0.3f, Palette.DarkInk);

    readonly EditCtrl board;

    public BrushPalette(EditSceneHandler scene) : base(5, Tile, 0.08f)
    {
        board = scene.editCtrl;
        ShortRowPivot = 0;
        Brush("Red", (int)BubbleColor.Red, BubbleType.Normal, scene.OnClickRed);
        Brush("Green", (int)BubbleColor.Green, BubbleType.Normal, scene.OnClickGreen);
        Brush("Blue", (int)BubbleColor.Blue, BubbleType.Normal, scene.OnClickBlue);
        Brush("Yellow", (int)BubbleColor.Yellow, BubbleType.Normal, scene.OnClickYellow);
        Brush("Purple", (int)BubbleColor.Purple, BubbleType.Normal, scene.OnClickPurple);
        Brush("Orange", (int)BubbleColor.Orange, BubbleType.Normal, scene.OnClickOrange);
        Brush("Any", ColorCode.Random, BubbleType.Normal, scene.OnClickRamdomColor);
        Brush("Any two", ColorCode.Random, BubbleType.Duo, scene.OnClickRandomDuo);
        // A null colour makes the tile follow the colour in hand, so its picture changes when
        // another colour is taken.
        Brush("Ghost", null, BubbleType.GhostEnable, scene.OnClickGhostEnable);
        Brush("Faded", null, BubbleType.GhostDisable, scene.OnClickGhostDisable);
        Brush("Plus", null, BubbleType.Plus, scene.OnClickPlus);
        Brush("Minus", null, BubbleType.Minus, scene.OnClickMinus);
        Brush("Paint", null, BubbleType.Paint, scene.OnClickPaint);
        // These types are given a fixed code, so picking one must also set that code on the
        // current bubble or its tile stays dark.
        Brush("Ice", 0, BubbleType.Ice, scene.OnClickIce);
        Brush("Morph", 0, BubbleType.Morph, scene.OnClickMorph);
        Brush("Fire", 0, BubbleType.Fire, scene.OnClickFire);
        Brush("Lightning", 0, BubbleType.Lightning, scene.OnClickLightning);
        Brush("Cracker", 0, BubbleType.Firecracker, scene.OnClickFirecracker);
        Brush("Rainbow", 0, BubbleType.Rainbow, scene.OnClickRainbow);
        Brush("Cloud", 0, BubbleType.Cloud, scene.OnClickCloud);
        Brush("Metal", 0, BubbleType.Metal, scene.OnClickMetal);
        Brush("Spike", 0, BubbleType.Spike, scene.OnClickSpike);
        Brush("Spikes out", 0, BubbleType.SpikeEnable, scene.OnClickSpikeEnable);
        Brush("Spikes in", 0, BubbleType.SpikeDisable, scene.OnClickSpikeDisable);
        // The code tells the three woods apart here: all have the type Wood, with 0, 1 and 2.
        Brush("Wood 1", 0, BubbleType.Wood, scene.OnClickWood1);
        Brush("Wood 2", 1, BubbleType.Wood, scene.OnClickWood2);
        Brush("Wood 3", 2, BubbleType.Wood, scene.OnClickWood3);
        // The tile also goes into the scene's list for its piece; LevelPage puts its wolf rows
        // into wolfObjs too.
        scene.babyObjs.Add(Brush("Baby", null, BubbleType.Baby, scene.OnClickBaby));
        scene.carrotObjs.Add(Brush("Carrot", 0, BubbleType.Carrot, scene.OnClickCarrot));
        scene.wolfObjs.Add(Brush("Wolf", 0, BubbleType.Wolf, scene.OnClickWolf));
    }

    /// <summary>Fits a bubble into one cell.</summary>
    public static float ZoomOf(Piece piece) => piece.Type == BubbleType.Wolf ? WolfZoom : 1;

    /// <summary>
    /// Gives the tile, so that the caller can register it elsewhere.
    /// </summary>
    Toggle Brush(string name, int? color, BubbleType type, Action take)
    {
        // The toggle's new value is ignored, since the ticker below sets IsOn from the board.
        var tile = Add(new Toggle(Tile) { Name = $"{name} brush", Changed = _ => take() });
        var face = BubbleHandler.Create(new Piece(type), tile, new(0, 0.2f));
        // The wolf ends at 0.92 * 0.4 = 0.368, other pieces at 0.92.
        face.Object.Zoom = 0.92f * ZoomOf(face.Piece);
        tile.Add(new Label(name, Caption) { Y = -0.48f, MaxWidth = Tile.X - 0.2f });
        tile.Components.Add(new Ticker(() =>
        {
            // With a null colour the code equals the one in hand, so the type alone decides
            // whether the tile is lit. With a fixed one both must match: Wood 2 is lit only for
            // Wood with code 1.
            var code = color ?? board.currentBubble.c;
            tile.IsOn = (board.currentBubble.c, board.currentBubble.t) == (code, (int)type);
            // Also true before the first SetData, when bubbleInfo is null; afterwards the face is
            // set again only when its code changes.
            if (face.bubbleInfo?.c != code)
            {
                face.SetData(new Bubble(0, 0, code, type), BubbleState.Stay);
            }
        }));
        return tile;
    }
}
