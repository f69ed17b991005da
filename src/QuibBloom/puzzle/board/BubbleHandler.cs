/*
 * Keeps one bubble's pictures in step with its Piece and moves them with two springs. SetData,
 * Create and TurnInto all go through Show, where a piece becomes pictures. The springs and the
 * idle motion act on the body and leave Object alone, so the bubble's place stays exact for
 * whoever reads Object.Position. Update switches itself off once a still kind has come to rest, so
 * whatever sets a spring moving must set Enabled again.
 */
namespace QuibBloom;

/// <summary>One bubble on screen. Its object says where it belongs; its body wobbles around that place.</summary>
[Template("widgets/Bubble")]
public sealed class BubbleHandler : Component, IWidget
{
    /// <summary>The pictures have a margin; at this width neighbours just touch.</summary>
    const float PictureWidth = 1.02f;

    const float FaintGhost = 0.55f;
    const float TurnSeconds = 0.25f;

    readonly SceneObject body = new("Body");
    readonly Sprite ball = new() { Width = PictureWidth };
    readonly Sprite cover = new() { Width = PictureWidth };
    /// <summary>
    /// Shifts the idle motion in time, so that bubbles of one kind do not move in step.
    /// </summary>
    readonly float phase = Jitter.Between(0, 100);
    Spring push = new(420, 17);
    Spring squash = new(700, 20);
    Sprite? hat;

    public Bubble? bubbleInfo { get; private set; }

    public Piece Piece { get; private set; }

    /// <summary>Only the wolf's middle cell has one.</summary>
    internal WolfView? Wolf { get; private set; }

    internal bool HasHat => hat != null;

    /// <summary>
    /// These kinds move even at rest, so their Update stays on. A kind with a case in Update's
    /// switch has to be named here too, or its motion would stop as soon as the springs are still.
    /// </summary>
    bool IsLively => Piece.Type is BubbleType.Baby or BubbleType.Carrot or BubbleType.Rainbow or BubbleType.Cloud
        || Piece.Type.IsExplosive();

    public void SetData(Bubble bubble, BubbleState state)
    {
        bubbleInfo = bubble;
        Show(Piece.From(bubble));
        if (state != BubbleState.Stay)
        {
            Object.GetInParents<BoardView>()?.Sparks.Crack(state, Object.Position);
            Bounce();
        }
    }

    internal static BubbleHandler Create(Piece piece, SceneObject parent, Vector2 position = default)
    {
        var bubble = new BubbleHandler();
        bubble.Object.Position = position;
        bubble.Show(piece);
        parent.Add(bubble.Object);
        return bubble;
    }

    internal void Show(Piece piece)
    {
        Piece = piece;
        (ball.Image, cover.Image) = BubbleLook.Pictures(piece);
        ball.Grey = piece.Type.HasColor() && piece.Colors == ColorSet.None;
        ball.Alpha = piece.Type == BubbleType.GhostDisable ? FaintGhost : 1;
        // True only when the piece turns into or out of a wolf, so showing a wolf again keeps its
        // view and its mood.
        if ((piece.Type == BubbleType.Wolf) != (Wolf != null))
        {
            Wolf?.Destroy();
            Wolf = piece.Type == BubbleType.Wolf ? body.Add(new WolfView()) : null;
        }

        Enabled = true;
    }

    /// <summary>Changes before the player's eyes: a morph's arrows spin, a ghost fades out or in.</summary>
    internal void TurnInto(Piece piece)
    {
        // Read before Show, which sets the new alpha at once. A plain ball that becomes
        // GhostDisable thus fades from 1 to 0.55.
        var alpha = ball.Alpha;
        Show(piece);
        Bounce();
        if (ball.Alpha != alpha)
        {
            ball.FadeTo(ball.Alpha, TurnSeconds).From(alpha);
        }
        else if (piece.Type == BubbleType.Morph)
        {
            cover.RotateTo(-180, TurnSeconds).From(0);
        }
    }

    internal void WearHat() => hat ??= body.Add(new Sprite("christmas-hat") { Zoom = 0.55f, Position = new(-0.17f, 0.33f) });

    internal void Push(Vector2 speed)
    {
        push.Speed += speed;
        Enabled = true;
    }

    /// <summary>Flattens it for a moment.</summary>
    internal void Bounce(float strength = 1)
    {
        squash.Speed += new Vector2(6, -6) * strength;
        Enabled = true;
    }

    protected override void Build()
    {
        Object.Add(body);
        body.Add(ball);
        body.Add(cover);
    }

    protected override void Update()
    {
        var time = (float)(Time.Now % 3600) + phase;
        // Position, scale and rotation are set afresh before the switch, so what it adds, such as
        // the cloud's drift, does not pile up from one update to the next.
        body.Position = push.Step();
        body.Scale = Vector2.One + squash.Step();
        body.Rotation = 0;
        switch (Piece.Type)
        {
            // The last factor is above zero only while its sine exceeds 2/3, about 1.3 of every
            // 4.8 seconds, and peaks at 1, for a swing of 9.
            case BubbleType.Baby or BubbleType.Carrot:
                // Rests most of the time and wriggles now and then.
                body.Rotation = 9 * MathF.Sin(time * 9) * Math.Max(0, MathF.Sin(time * 1.3f) * 3 - 2);
                break;
            case BubbleType.Rainbow:
                body.Rotation = 14 * MathF.Sin(time * 1.5f);
                break;
            case BubbleType.Cloud:
                body.Y += 0.03f * MathF.Sin(time * 1.8f);
                break;
            case var type when type.IsExplosive():
                body.Scale *= 1.02f + 0.035f * MathF.Sin(time * 4.5f);
                break;
        }

        // Most bubbles lie still, and then cost no update.
        if (!IsLively && push.IsStill && squash.IsStill)
        {
            body.Position = default;
            body.Scale = Vector2.One;
            Enabled = false;
        }
    }
}
