namespace QuibBloom;

/// <summary>The movements of the view over the board.</summary>
internal static class Glides
{
    const float IntroPause = 0.55f;
    const float IntroSpeed = 9;
    const float SkipSeconds = 0.2f;
    const float ShortestGlide = 0.18f;
    const float GlidePerCell = 0.045f;
    const float LongestGlide = 0.48f;

    /// <summary>From the ceiling down to the shooter, so that the player sees what waits above.</summary>
    public static IEnumerator Intro(PlayStage stage, Func<bool> isSkipped)
    {
        var from = stage.Lift;
        var seconds = from > 0 ? 0.5f + from / IntroSpeed : 0.01f;
        for (var t = -IntroPause / seconds; t < 1; t += Time.Delta / (isSkipped() ? Math.Min(seconds, SkipSeconds) : seconds))
        {
            stage.Lift = from * (1 + MathF.Cos(Math.Max(0, t) * MathF.PI)) / 2;
            yield return null;
        }

        stage.Lift = 0;
    }

    /// <summary>Brings the lowest row back to its height above the shooter, and the view back down.</summary>
    public static IEnumerator ToRest(PlayStage stage, Round round)
    {
        var depth = stage.Depth;
        var lift = stage.Lift;
        var distance = Math.Max(Math.Abs(depth + round.Shooter.Y), lift);
        if (distance > 0.01f)
        {
            var seconds = Math.Min(LongestGlide, ShortestGlide + GlidePerCell * distance);
            yield return Tween.Value(new Vector2(depth, lift), new(-round.Shooter.Y, 0), seconds, Move)
                .Ease(Ease.InOutSine)
                .Target(stage);
        }

        void Move(Vector2 to) => (stage.Depth, stage.Lift) = (to.X, to.Y);
    }
}
