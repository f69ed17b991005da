namespace QuibBloom;

/// <summary>
/// After a clear the moves left shoot up as fireworks, quicker and quicker. A tap sets off at once all that is still to come.
/// </summary>
internal sealed class Finale(PlayStage stage, Round round, Func<bool> isHurried)
{
    const float Breath = 0.2f;
    const float FirstGap = 0.2f;

    /// <summary>Keeps even a hundred rockets within a second and a half.</summary>
    const float Quickening = 0.87f;

    const float Rise = 0.45f;

    /// <summary>A tap's volley shows no more than this many of the rockets that had not yet been lit.</summary>
    const int Volley = 7;

    readonly List<Rocket> flying = [];
    int launched;
    int note;

    public IEnumerator Play()
    {
        ZNSoundHelper.Play("quib_happy");
        var gap = FirstGap;
        for (var due = Time.Now + Breath; launched < round.MovesLeft && !isHurried();)
        {
            if (stage.Falling.IsWolfInTheAir)
            {
                due = Time.Now + Breath;
            }
            else if (Time.Now >= due)
            {
                Launch();
                due += gap;
                gap *= Quickening;
                continue;
            }

            yield return null;
        }

        yield return Wait.While(() =>
            !isHurried() && (flying.Count > 0 || stage.Falling.IsBusy || stage.Flyers.Children.Count > 0));
        if (isHurried())
        {
            Finish();
        }
    }

    void Launch()
    {
        PlaySounds.PlayNoise("bubble_shoot", volume: 0.5f);
        var shooter = stage.Shooter;
        var body = BubbleHandler.Create(shooter.Loaded, stage.Falling, new(0, ShooterView.Height)).Object;
        var rocket = new Rocket(body, BubbleLook.Tint(shooter.Loaded));
        flying.Add(rocket);
        body.ScaleTo(0.7f, Rise);
        body.MoveTo(PlaceFor(launched++), Rise)
            .OnUpdate(() => stage.Falling.Sparks.Trails.Burst(1, body.Position, rocket.Tint))
            .Then(() =>
            {
                flying.Remove(rocket);
                Burst(rocket);
            });
        shooter.Release();
        shooter.Reload(shooter.Waiting, new Piece(BubbleType.Normal, ((BubbleColor)Jitter.Below(ColorCode.Count)).ToSet()));
    }

    void Burst(Rocket rocket)
    {
        note += PlaySounds.PlayBonus(note) ? 1 : 0;
        stage.Falling.Sparks.Firework(rocket.Body.Position, rocket.Tint);
        stage.Falling.Sparks.Say($"{BubbleScore.MoveBonus}", rocket.Body.Position, 0.58f);
        stage.Hud.Score.Pay(BubbleScore.MoveBonus);
        rocket.Body.Destroy();
    }

    void Finish()
    {
        flying.ForEach(Burst);
        flying.Clear();
        stage.Falling.Settle();
        var left = round.MovesLeft - launched;
        if (left > 0)
        {
            for (var i = 0; i < Math.Min(left, Volley); i++)
            {
                stage.Falling.Sparks.Firework(PlaceFor(i), BubbleLook.AllTints[i % BubbleLook.AllTints.Length]);
            }

            var sum = left * BubbleScore.MoveBonus;
            stage.Falling.Sparks.Say(sum.Grouped(), new(0, ShooterView.Height + stage.Headroom * 0.55f), 1.3f);
            stage.Hud.Score.Pay(sum);
            stage.Shooter.Empty();
        }
    }

    /// <summary>Each burst has its own part of the sky, or their numbers would hide one another.</summary>
    Vector2 PlaceFor(int index)
    {
        // These two steps fill a square evenly, however many there are.
        var across = (0.5f + index * 0.7549f) % 1;
        var up = (0.5f + index * 0.5698f) % 1;
        return new(float.Lerp(-3.8f, 3.8f, across), ShooterView.Height + stage.Headroom * float.Lerp(0.4f, 0.88f, up));
    }

    sealed record Rocket(SceneObject Body, Color Tint);
}
