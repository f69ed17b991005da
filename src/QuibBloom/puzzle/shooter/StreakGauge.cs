namespace QuibBloom;

/// <summary>
/// A flower that opens a petal for each good shot in a row. In full bloom it holds a free special; a tap loads that.
/// </summary>
internal sealed class StreakGauge : Button
{
    const float FlowerZoom = 0.95f;
    const float BarY = -1.12f;

    readonly Sprite[] petals = new Sprite[Rules.StreakSteps];
    readonly Sprite rays = new("fx-rays") { Width = 3.4f, Tint = Palette.Glow, Active = false };
    readonly FillBarProgress sap = new("bar-fill", new(1.3f, 0.16f)) { Y = BarY, CornerRadius = 0.08f };
    readonly BubbleHandler reward;
    int lit;

    public StreakGauge() : base(new(1.8f))
    {
        Add(new Sprite("shadow") { Size = new(1.8f, 0.55f), Y = -0.9f });
        Add(rays);
        Add(new Sprite("gauge") { Zoom = FlowerZoom });
        for (var i = 0; i < petals.Length; i++)
        {
            petals[i] = Add(new Sprite("gauge-petal") { Rotation = -360f * i / petals.Length, Zoom = FlowerZoom, Alpha = 0 });
        }

        Add(new Sprite("bar") { Size = new(2.8f, 0.52f), Zoom = 0.5f, Y = BarY });
        Add(sap);
        reward = BubbleHandler.Create(default, this);
        reward.Object.Active = false;
        rays.RotateBy(360, 9).Ease(Ease.Linear).Forever();
    }

    public void ShowSteps(int steps)
    {
        if (steps == lit || !Active)
        {
            return;
        }

        // The last step has a sound of its own. A full gauge empties only because its reward was shot, which is no loss.
        if (steps > lit && steps < petals.Length)
        {
            PlaySounds.PlayStreak(steps);
        }
        else if (steps < lit && lit < petals.Length)
        {
            ZNSoundHelper.Play("streak_lost");
        }

        for (var i = Math.Min(lit, steps); i < Math.Max(lit, steps); i++)
        {
            petals[i].KillTweens();
            petals[i].FadeTo(i < steps ? 1 : 0, i < steps ? 0.08f : 0.3f);
            petals[i].ScaleTo(FlowerZoom, 0.5f).From(new Vector2(i < steps ? 0.4f : FlowerZoom)).Ease(Ease.OutElastic);
        }

        sap.KillTweens();
        Tween.Value(sap.Percent, 100f * steps / petals.Length, 0.3f, percent => sap.Percent = percent).Target(sap);
        lit = steps;
    }

    /// <summary>Null while there is none, or it sits in the sling.</summary>
    public void ShowReward(BubbleType? type)
    {
        var appears = type != null && !rays.Active;
        rays.Active = reward.Object.Active = type != null;
        if (appears)
        {
            reward.Show(new Piece(type!.Value));
            reward.Object.ScaleTo(0.95f, 0.6f).From(Vector2.Zero).Ease(Ease.OutElastic);
        }
    }
}
