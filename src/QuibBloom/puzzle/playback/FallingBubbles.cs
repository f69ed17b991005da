namespace QuibBloom;

/// <summary>
/// Loose bubbles: they tumble, bounce once off the shooter's ledge and burst. They never hold up the next shot.
/// </summary>
internal sealed class FallingBubbles : SceneObject
{
    const float Gravity = 36;
    const float Ledge = 2.5f;
    const float Bounciness = 0.36f;
    const float HighestBounce = 8.5f;
    const float BurstAfter = 0.26f;
    const int ManyFallen = 10;
    const float Wall = (float)Rules.Wall;

    readonly List<Faller> fallers = [];
    readonly Haul haul = new() { Y = ShooterView.Height + 1.7f, Order = 3 };
    int? wolfScore;

    public FallingBubbles()
    {
        Add(Sparks);
        Add(haul);
        Components.Add(new Ticker(Step));
    }

    /// <summary>A bubble has burst and pays this much.</summary>
    public event Action<int>? Paid;

    public Sparks Sparks { get; } = new() { Order = 2 };

    public bool IsBusy => fallers.Count > 0 || IsWolfInTheAir;

    /// <summary>He has not hit the ground yet. What he does after that holds up nothing.</summary>
    public bool IsWolfInTheAir => wolfScore != null;

    public void Drop(BubbleHandler bubble, int score)
    {
        bubble.Object.SetParent(this, keepWorldPlacement: true);
        bubble.Object.Order = 0;
        fallers.Add(new Faller(bubble, score, Ledge + Jitter.Around(0.45f))
        {
            Speed = new(Jitter.Around(1.6f), Jitter.Between(0.5f, 4)),
            Spin = Jitter.Around(220),
        });
    }

    /// <summary>The wolf leaves his den behind, and pays when he hits the ground.</summary>
    public void DropWolf(BubbleHandler den, int score, Action thud)
    {
        var from = den.Object.WorldPosition;
        from.Y = Math.Min(from.Y, View.Top - PlayHud.Height - 3);
        den.Object.Destroy();
        wolfScore = score;
        Add(new WolfFall(ToLocal(from), at =>
        {
            Sparks.Dust.Burst(7, at - Vector2.UnitX);
            Sparks.Dust.Burst(7, at + Vector2.UnitX);
            Sparks.Glints.Burst(10, at + Vector2.UnitY);
            PayWolf();
            thud();
        })
        { Order = 3 });
    }

    /// <summary>All that is in the air bursts and pays now.</summary>
    public void Settle()
    {
        fallers.ForEach(Burst);
        fallers.Clear();
        PayWolf();
    }

    void Step()
    {
        for (var i = fallers.Count - 1; i >= 0; i--)
        {
            if (!Move(fallers[i]))
            {
                Burst(fallers[i]);
                fallers.RemoveAt(i);
            }
        }
    }

    /// <summary>False when its time has come.</summary>
    static bool Move(Faller faller)
    {
        var body = faller.Bubble.Object;
        faller.Speed.Y -= Gravity * Time.Delta;
        body.Position += faller.Speed * Time.Delta;
        body.Rotation += faller.Spin * Time.Delta;
        if (Math.Abs(body.X) > Wall)
        {
            faller.Speed.X = -Math.Abs(faller.Speed.X) * Math.Sign(body.X);
        }

        if (faller.BurstAt == null && body.Y <= faller.Floor)
        {
            body.Y = faller.Floor;
            faller.Speed = new(faller.Speed.X + Jitter.Around(2), Math.Min(HighestBounce, -faller.Speed.Y * Bounciness));
            faller.BurstAt = Time.Now + BurstAfter + Jitter.Around(0.07f);
            faller.Bubble.Bounce(1.4f);
        }

        return !(Time.Now >= faller.BurstAt);
    }

    void Burst(Faller faller)
    {
        // Sixty bubbles' worth of petals would bury the shooter, and the next shot with it.
        var at = faller.Bubble.Object.Position;
        Sparks.Pop(at, BubbleLook.Tint(faller.Bubble.Piece), petals: haul.Count < ManyFallen ? 6 : 2);
        PlaySounds.PlayFallen(haul.Count);
        haul.Raise(faller.Score);
        faller.Bubble.Object.Destroy();
        Paid?.Invoke(faller.Score);
    }

    void PayWolf()
    {
        if (wolfScore is { } score)
        {
            wolfScore = null;
            haul.Raise(score);
            Paid?.Invoke(score);
        }
    }

    sealed record Faller(BubbleHandler Bubble, int Score, float Floor)
    {
        public Vector2 Speed;
        public float Spin;
        public double? BurstAt;
    }
}
