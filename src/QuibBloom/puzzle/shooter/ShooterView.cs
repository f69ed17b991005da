namespace QuibBloom;

/// <summary>All that stands on the knoll: the sling, the nest with the next bubble, the moves, the gauge and the quib.</summary>
internal sealed class ShooterView : SceneObject
{
    /// <summary>From the ground to the loaded bubble.</summary>
    public const float Height = 5.4f;

    const float Hop = 0.22f;
    const float WaitingZoom = 0.86f;

    /// <summary>The share of the way to lit or dark that the halo goes in a step.</summary>
    const float Kindling = 0.3f;

    static readonly Vector2 NestAt = new(2.4f, 3.75f);

    readonly BubbleHandler loaded;
    readonly BubbleHandler waiting;
    readonly Sprite halo = new("glow") { Width = 2.6f };
    readonly Sprite arrows = new("swap-arrows") { Width = 0.56f, Position = new(-0.05f, -0.66f) };

    public ShooterView(bool hasGauge)
    {
        Add(Quib);
        Add(Gauge).Active = hasGauge;
        Add(Nest);
        Nest.Add(new Sprite("shadow") { Size = new(2.2f, 0.6f), Y = -0.98f });
        waiting = BubbleHandler.Create(default, Nest);
        waiting.Object.Zoom = WaitingZoom;
        Nest.Add(new Sprite("nest") { Zoom = 0.9f, Y = -0.22f });
        Nest.Add(arrows);
        Add(Sling);
        Sling.Seat.Add(halo);
        loaded = BubbleHandler.Create(default, Sling.Seat);
        Add(Moves);
        Components.Add(new Ticker(() => halo.Alpha = float.Lerp(halo.Alpha, IsReady ? 1 : 0, Kindling)));
    }

    public Sling Sling { get; } = new() { Y = Height };
    public QuibView Quib { get; } = new() { Position = new(-3.25f, 2.65f) };
    public MovesDisc Moves { get; } = new() { Y = 2.72f };
    public StreakGauge Gauge { get; } = new() { Position = new(4.45f, 3.8f) };

    /// <summary>The box of the next bubble; a tap on it swaps.</summary>
    public Button Nest { get; } = new(new(2, 2)) { Name = "Swap", Position = NestAt };

    /// <summary>The loaded bubble glows while it can be shot.</summary>
    public bool IsReady { get; set; }

    public Piece Loaded => loaded.Piece;

    public Piece Waiting => waiting.Piece;

    /// <summary>From -1, aiming left, to 1.</summary>
    public float Lean => (Sling.Angle ?? 0) / Rules.MaxAngle;

    public void Aim(float? angle, bool isDrawn)
    {
        Sling.Angle = angle;
        Sling.IsDrawn = isDrawn;
        Quib.Watch(angle, isDrawn);
    }

    public void Release()
    {
        Moves.Count--;
        Sling.Release();
        Quib.Watch(null, false);
        Quib.Hop(0.5f);
    }

    /// <summary>All moves are gone at once.</summary>
    public void Empty()
    {
        Moves.Count = 0;
        loaded.Object.Active = waiting.Object.Active = halo.Active = false;
    }

    /// <summary>The waiting bubble hops into the sling and a new one grows in the nest.</summary>
    public void Reload(Piece current, Piece next)
    {
        Show(current, next);
        HopFrom(loaded, Nest.WorldPosition, 1.1f, 1);
        Grow(waiting, WaitingZoom);
    }

    /// <summary>The bubble that had made room for a special is back.</summary>
    public void Refill(Piece current)
    {
        Show(current, Waiting);
        Grow(loaded, 1);
    }

    public void Swap(Piece current, Piece next)
    {
        Show(current, next);
        HopFrom(loaded, Nest.WorldPosition, 1.1f, 1);
        HopFrom(waiting, Sling.WorldPosition, -0.3f, WaitingZoom);
        arrows.KillTweens();
        arrows.RotateTo(-180, 0.3f).From(0);
    }

    /// <summary>A special flies in from its button.</summary>
    public void Load(Piece special, SceneObject from)
    {
        Show(special, Waiting);
        HopFrom(loaded, from.WorldPosition, 1.2f, 1);
    }

    public void ShowState(Round round, Piece current, Piece next, bool isRewardLoaded)
    {
        if (Moves.Count != round.MovesLeft)
        {
            Moves.Count = round.MovesLeft;
        }

        Show(current, next);
        Gauge.ShowSteps(round.Gauge);
        Gauge.ShowReward(isRewardLoaded ? null : round.Reward);
        var mood = round.IsCleared ? QuibMood.Happy
            : round.MovesLeft == 0 ? QuibMood.Sad
            : round.MovesLeft <= MovesDisc.Few ? QuibMood.Worried
            : QuibMood.Calm;
        if (mood == QuibMood.Worried && Quib.Mood == QuibMood.Calm)
        {
            ZNSoundHelper.Play("quib_worry");
        }

        Quib.Mood = mood;
    }

    /// <summary>Shows as many of the two as there are moves for. A bubble that changes its colour gives a start.</summary>
    void Show(Piece current, Piece next)
    {
        Show(loaded, current, Moves.Count > 0);
        Show(waiting, next, Moves.Count > 1);
        halo.Active = loaded.Object.Active;
        halo.Tint = BubbleLook.Tint(current);
        halo.Zoom = current.Type == BubbleType.Normal ? 1 : 1.5f;
    }

    static void Show(BubbleHandler bubble, Piece piece, bool isThere)
    {
        bubble.Object.Active = isThere;
        if (bubble.Piece != piece)
        {
            bubble.Show(piece);
            bubble.Bounce(0.7f);
        }
    }

    static void Grow(BubbleHandler bubble, float zoom)
    {
        bubble.Object.KillTweens();
        bubble.Object.Position = default;
        bubble.Object.Zoom = 0;
        bubble.Object.ScaleTo(zoom, 0.25f).Ease(Ease.OutBack).Delay(0.08f);
    }

    static void HopFrom(BubbleHandler bubble, Vector2 world, float height, float zoom)
    {
        bubble.Object.KillTweens();
        bubble.Object.WorldPosition = world;
        bubble.Object.Zoom = WaitingZoom;
        bubble.Object.ScaleTo(zoom, Hop);
        bubble.Object.ArcTo(default, height, Hop).Ease(Ease.InOutSine).Then(() => bubble.Bounce(0.7f));
    }
}
