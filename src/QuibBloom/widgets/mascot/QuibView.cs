/*
 * Animates the mascot in code from a few inputs. Callers set Mood or call Cheer, Watch and Hop,
 * which only store state; a Ticker runs Live, which turns that state into poses. Live moves the
 * body first, because the limbs read the height and the speed that the hop has just set, and picks
 * the face last. Springs carry each pose over to the next, so a change of mood blends instead of
 * jumping. The hop runs on Time.Delta, but the springs on Time.UnscaledDelta.
 */
namespace QuibBloom;

internal enum QuibMood
{
    Calm,
    Happy,
    Worried,
    Sad,
}

/// <summary>
/// The grown quib. It breathes, blinks and follows the aim; its mood shows in its ears and bud.
/// </summary>
internal sealed class QuibView : SceneObject
{
    const float Canvas = 256;
    const float BreathSeconds = 2.4f;
    const float BlinkSeconds = 0.12f;
    const float HopSpeed = 5.5f;
    const float HopGravity = 34;

    /// <summary>The pictures share one canvas; the feet stand this far below its middle.</summary>
    const float Feet = 1.15f;

    readonly SceneObject figure = new("Figure");
    readonly SceneObject face = new("Face");
    readonly Sprite[] ears = [Limb("quib-ear", 84, 112), Limb("quib-ear", 84, 112, isRight: true)];
    readonly Sprite[] arms = [Limb("quib-arm", 66, 186), Limb("quib-arm", 66, 186, isRight: true)];
    readonly Sprite bud = Limb("quib-bud", 128, 96);
    readonly Sprite flower = Limb("quib-flower", 128, 96);
    readonly Sprite eyes = new();
    readonly Sprite mouth = new();
    Spring limbs = new(170, 11);
    Spring gaze = new(160, 22);
    Spring bloom = new(240, 15);
    Spring squash = new(420, 14);
    float? watched;
    bool isTense;
    float rise;
    double cheersUntil;
    float zest = 1;
    double blinksAt;

    public QuibView()
    {
        Zoom = 1.16f;
        Add(new Sprite("shadow") { Size = new(2.4f, 0.6f) });
        // The rig is raised by Feet, so the figure's origin lies at the feet, and squash and tilt
        // act about the ground. The shadow stays outside the figure, or it would rise with each
        // hop.
        Add(figure).Add(new SceneObject("Rig")
        {
            Y = Feet,
            Children = { ears[0], ears[1], bud, flower, new Sprite("quib-body"), face, arms[0], arms[1] },
        });
        face.Add(eyes);
        face.Add(mouth);
        Components.Add(new Ticker(Live));
    }

    public QuibMood Mood { get; set; }

    /// <param name="zest">How high it jumps; 1 is its usual joy.</param>
    public void Cheer(float seconds, float zest = 1)
    {
        // A later call replaces the end and the zest of an earlier one, even if it ends sooner.
        cheersUntil = Time.Now + seconds;
        this.zest = zest;
    }

    public void Watch(float? angle, bool tense)
    {
        watched = angle;
        isTense = tense && angle != null;
    }

    /// <summary>
    /// Counts only on the ground; in the air the present speed is kept, so calling it at each tick
    /// gives separate jumps.
    /// </summary>
    public void Hop(float strength) => rise = figure.Y <= 0 ? HopSpeed * strength : rise;

    /// <summary>
    /// Takes the joint in canvas pixels from the top left and makes it both pivot and position, so
    /// the limb turns about its joint. For x 84 the left limb sits at -44 pixels and the right at
    /// +44, mirrored by its negative scale.
    /// </summary>
    static Sprite Limb(string image, float x, float y, bool isRight = false) => new(image)
    {
        Pivot = new(x / Canvas, 1 - y / Canvas),
        Position = new Vector2((x - Canvas / 2) * (isRight ? -1 : 1), Canvas / 2 - y) / Art.PixelsPerUnit,
        Scale = new(isRight ? -1 : 1, 1),
    };

    void Live()
    {
        var mood = Time.Now < cheersUntil ? QuibMood.Happy : Mood;
        // The remainder is taken before narrowing to float, so the phase stays exact as time
        // grows.
        var beat = (float)(Time.Now % BreathSeconds) / BreathSeconds * MathF.Tau;
        MoveBody(mood, beat);
        MoveLimbs(mood, beat);
        MakeFace(mood);
    }

    void MoveBody(QuibMood mood, float beat)
    {
        if (mood == QuibMood.Happy)
        {
            Hop(Time.Now < cheersUntil ? zest : 1);
        }

        if (figure.Y > 0 || rise > 0)
        {
            figure.Y = Math.Max(0, figure.Y + rise * Time.Delta);
            rise -= HopGravity * Time.Delta;
            // On landing, rise is still negative, so the kick makes the figure wider and shorter:
            // -5.5 gives (2.2, -2.2). It keeps that value until the next hop, which ends this
            // branch after one kick.
            squash.Speed += figure.Y == 0 ? new Vector2(-rise, rise) * 0.4f : default;
        }

        var crouch = isTense ? 0.04f : mood == QuibMood.Sad ? 0.03f : 0;
        figure.Scale = Vector2.One + squash.Step(new(crouch, -crouch)) + new Vector2(-0.008f, 0.015f) * MathF.Sin(beat);
        // The angle is in radians from upright: 0 gives (0.03, 0.09). Without a target the face
        // springs back to the middle.
        face.Position =
            gaze.Step(watched is { } angle ? new Vector2(MathF.Sin(angle) * 0.13f + 0.03f, MathF.Cos(angle) * 0.09f) : default);
        // The tremble has a whole 16 waves to a breath, so it does not jump when beat wraps.
        figure.Rotation = -face.X * 40 + (mood == QuibMood.Worried ? MathF.Sin(beat * 16) * 0.7f : 0);
    }

    void MoveLimbs(QuibMood mood, float beat)
    {
        // Degrees outwards: of the ears, and of the arms.
        var pose = limbs.Step(mood switch
        {
            QuibMood.Happy => new(20, 130),
            QuibMood.Sad => new(110, 30),
            QuibMood.Worried => new(48, -25),
            _ => isTense ? new(-9, 45) : Vector2.Zero,
        });
        // rise is left over after a landing, so it may sway the ears only in the air.
        var ear = pose.X + 3 * MathF.Sin(beat - 1.6f) + rise * (figure.Y > 0 ? 2 : 0);
        ears[0].Rotation = ear;
        ears[1].Rotation = -ear;
        arms[0].Rotation = -pose.Y;
        arms[1].Rotation = pose.Y;
        // The spring can swing past its goal, so both zooms are held at 0 or more; at 1.2 the bud
        // is 0.
        var open = Math.Max(0, bloom.Step(new(mood == QuibMood.Happy ? 1 : 0, 0)).X);
        flower.Zoom = open;
        bud.Zoom = Math.Max(0, 1 - open);
        flower.Active = open > 0.05f;
        bud.Active = open < 0.95f;
        // The bud droops only when the ears pass 22 degrees: sad ears at 110 give -52.8, happy
        // ones at 20 none.
        bud.Rotation = -Math.Max(0, pose.X - 22) * 0.6f + 2 * MathF.Sin(beat - 0.8f);
    }

    void MakeFace(QuibMood mood)
    {
        // A blink lasts from blinksAt for BlinkSeconds; only after that is the next one drawn, 3
        // to 5 seconds ahead.
        if (Time.Now > blinksAt + BlinkSeconds)
        {
            blinksAt = Time.Now + Jitter.Between(3, 5);
        }

        (eyes.Image, mouth.Image) = mood switch
        {
            QuibMood.Happy => ("quib-eyes-happy", "quib-mouth-open"),
            QuibMood.Sad => ("quib-eyes-worried", "quib-mouth-sad"),
            QuibMood.Worried => ("quib-eyes-worried", "quib-mouth-oh"),
            _ => ("quib-eyes-open", isTense ? "quib-mouth-oh" : "quib-mouth-smile"),
        };
        // Happy eyes have their own picture and skip the blink, though its timer runs on.
        if (Time.Now >= blinksAt && mood != QuibMood.Happy)
        {
            eyes.Image = "quib-eyes-shut";
        }
    }
}
