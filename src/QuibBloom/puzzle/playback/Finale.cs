namespace QuibBloom;

/// <summary>After a clear the moves left shoot up as fireworks, quicker and quicker. A tap hurries them.</summary>
internal static class Finale
{
    const float Breath = 0.4f;
    const float FirstGap = 0.26f;
    const float Quickening = 0.88f;
    const float LeastGap = 0.06f;
    const float Rise = 0.45f;
    const float Afterglow = 0.55f;

    public static IEnumerator Play(PlayStage stage, Round round, Func<bool> isHurried)
    {
        var shooter = stage.Shooter;
        var gap = FirstGap;
        yield return Wait.While(() => stage.Falling.HasWolf && !isHurried());
        ZNSoundHelper.Play("quib_happy");
        yield return Wait.Seconds(Breath);
        for (var shot = 0; shot < round.MovesLeft; shot++)
        {
            Launch(stage, shooter.Loaded, shot);
            shooter.Release();
            shooter.Reload(shooter.Waiting, new Piece(BubbleType.Normal, ((BubbleColor)Jitter.Below(ColorCode.Count)).ToSet()));
            yield return Wait.Seconds(isHurried() ? LeastGap / 2 : gap);
            gap = Math.Max(LeastGap, gap * Quickening);
        }

        yield return Wait.Seconds(round.MovesLeft > 0 ? Rise : 0);
        yield return Wait.While(() => stage.Falling.IsBusy || stage.Flyers.Children.Count > 0);
        yield return Wait.Seconds(Afterglow);
    }

    static void Launch(PlayStage stage, Piece piece, int index)
    {
        ZNSoundHelper.Play("bubble_shoot", volume: 0.5f);
        var sparks = stage.Falling.Sparks;
        var tint = BubbleLook.Tint(piece);
        var rocket = BubbleHandler.Create(piece, stage.Falling, new(0, ShooterView.Height)).Object;
        var side = index % 2 == 0 ? 1 : -1;
        var top =
            new Vector2(side * Jitter.Between(0.4f, 3.8f), ShooterView.Height + stage.Headroom * Jitter.Between(0.4f, 0.88f));
        rocket.ScaleTo(0.7f, Rise);
        rocket.MoveTo(top, Rise).OnUpdate(() => sparks.Trails.Burst(1, rocket.Position, tint)).Then(() =>
        {
            ZNSoundHelper.Play(PlaySounds.MoveBonus(index));
            sparks.Firework(top, tint);
            sparks.Say($"{BubbleScore.MoveBonus}", top, 0.58f);
            stage.Hud.Score.Pay(BubbleScore.MoveBonus);
            rocket.Destroy();
        });
    }
}
