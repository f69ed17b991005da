namespace QuibBloom;

/// <summary>
/// Everything that one play shows, and the camera over it. A replay gets a new stage, so nothing is left over from the last.
/// </summary>
internal sealed class PlayStage : SceneObject
{
    /// <summary>From the top of the view to the middle of row 0, while the ceiling is in view.</summary>
    const float CeilingInset = 2.4f;

    const float ShakeStiffness = 1400;
    const float ShakeDamping = 16;

    readonly SceneObject world = new("World");
    readonly PlayScenery scenery;
    Spring shake = new(ShakeStiffness, ShakeDamping);
    Spring quake = new(ShakeStiffness, ShakeDamping);

    public PlayStage(Round round, Data.Level level, string theme)
    {
        scenery = Add(new PlayScenery(theme));
        Add(world);
        Board = world.Add(new BoardView(round.Board, theme));
        Guide = Board.Add(new AimGuide(round));
        Add(AimArea);
        Add(Near);
        Shooter = Near.Add(new ShooterView(round.HasGauge));
        Near.Add(Falling);
        Boosters = Near.Add(new BoosterBar());
        Hud = Add(new PlayHud(round, level, theme));
        Add(Flyers);
        Components.Add(new Ticker(Arrange));
        Measure();
    }

    public BoardView Board { get; }
    public AimGuide Guide { get; }
    public ShooterView Shooter { get; }
    public BoosterBar Boosters { get; }
    public PlayHud Hud { get; }
    public FallingBubbles Falling { get; } = new();
    public TouchArea AimArea { get; } = new() { Name = "AimArea", CoversWindow = true, Wide = true };

    /// <summary>What stands on the ground, from the bottom of the view or the top of a banner.</summary>
    public SceneObject Near { get; } = new("Near");

    /// <summary>What flies over the counters.</summary>
    public SceneObject Flyers { get; } = new("Flyers");

    /// <summary>How far the view has climbed above the shooter's.</summary>
    public float Lift { get; set; }

    /// <summary>How far the ceiling is above the shooter; changing it glides the board.</summary>
    public float Depth { get; set; }

    /// <summary>The depth at which the ceiling stands under the counters.</summary>
    public float Headroom => View.Top - CeilingInset - ShooterY;

    /// <summary>The lift that brings the ceiling into view.</summary>
    public float MostLift => Math.Max(0, Depth - Headroom);

    float GroundY { get; set; }

    float ShooterY => GroundY + ShooterView.Height;

    /// <summary>Follows the window's size and the banner.</summary>
    public void Measure() => GroundY = Math.Max(View.Bottom, QuibBannerAnchor.GetBannerPositionY());

    public void Shake(float strength) => shake.Speed += new Vector2(Jitter.Around(0.6f), -1) * strength;

    /// <summary>Shakes the ground too, and all that stands on it.</summary>
    public void Quake(float strength)
    {
        Shake(strength);
        quake.Speed.Y -= strength;
    }

    /// <summary>Dusk falls for good, so that the board does not light up between the popups of a win.</summary>
    public void Dim() => Add(new Backdrop { Blurs = false, Dim = Palette.Night, Alpha = 0 }).FadeTo(0.62f, 0.4f);

    public void Arrange()
    {
        world.Position = shake.Step() - new Vector2(0, Lift);
        Board.Y = ShooterY + Depth;
        Board.Canopy.Active = Board.Canopy.WorldPosition.Y < View.Top - PlayHud.Height / 2;
        var ground = GroundY + quake.Step().Y;
        Near.Y = ground - Lift;
        scenery.Aim = Shooter.Lean;
        scenery.Arrange(ground, Lift);
    }
}
