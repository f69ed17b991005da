namespace QuibBloom;

/// <summary>The wood, sea or cave around the board: layers that shift with the aim and sink away as the view climbs.</summary>
internal sealed class PlayScenery : SceneObject
{
    const float AimShift = 0.12f;
    const float MostSinking = 18;

    /// <summary>Layers that shift are this much wider than the playfield, so that no edge comes into view.</summary>
    const float Overscan = 1.03f;

    static readonly ParticleStyle Motes = new("fx-dot")
    {
        Life = (4, 7), Speed = (0.1f, 0.35f), Direction = (50, 130), Size = (0.12f, 0.34f), Area = new(10, 12),
        Fade = (0.3f, 0.4f),
        Colors = [Palette.Ivory.WithAlpha(0.6f), Color.White.WithAlpha(0.4f)],
    };

    readonly Sprite sky;
    readonly Sprite far;
    readonly Sprite mid;
    readonly Sprite ground;
    readonly Sprite vignette = new("vignette");
    readonly SideScenery sides;
    Spring lean = new(30, 11);

    public PlayScenery(string theme)
    {
        sides = Add(new SideScenery(theme));
        sky = Add(new Sprite($"bg-{theme}-0-sky"));
        far = Add(new Sprite($"bg-{theme}-1-far"));
        mid = Add(new Sprite($"bg-{theme}-2-mid"));
        var motes = Add(new Emitter(Motes) { Rate = 2.5f, Loops = true });
        motes.Burst(8);
        ground = Add(new Sprite($"bg-{theme}-3-ground") { Pivot = new(0.5f, 0), Width = View.Width * Overscan });
        Add(vignette);
        Front = new Sprite($"bg-{theme}-5-front") { Pivot = new(0.5f, 0), Width = View.Width * Overscan };
    }

    /// <summary>The leaves nearest to the eye. The stage puts them before the shooter.</summary>
    public Sprite Front { get; }

    /// <summary>From -1, aiming left, to 1.</summary>
    public float Aim { get; set; }

    public void Arrange(float groundY, float lift)
    {
        var shift = -lean.Step(new(Aim, 0)).X * AimShift;
        sky.Size = vignette.Size = View.Size;
        Shift(far, 0.2f, shift, lift);
        Shift(mid, 0.45f, shift, lift);
        ground.Position = new(shift * 0.8f, groundY - lift - 0.1f);
        Front.Position = new(shift * 1.3f, Math.Min(groundY, View.Bottom) - lift * 1.3f - 0.1f);
        sides.Arrange();
    }

    /// <summary>There is no picture above a layer, so it sinks by growing downwards from the top of the view.</summary>
    static void Shift(Sprite layer, float nearness, float shift, float lift)
    {
        var sunk = MostSinking * float.Tanh(lift / MostSinking) * nearness;
        layer.Size = new(View.Width * Overscan, View.Height + sunk);
        layer.Position = new(shift * nearness, -sunk / 2);
    }
}
