/*
 * Plays each great effect as sound, particles and short-lived sprites in the board's Sparks layer,
 * most with a shake of the stage. The calls return at once and the tweens run on by themselves. A
 * sprite is destroyed by the tween that ends last, so nothing is left for the caller to clear up.
 */
namespace QuibBloom;

/// <summary>The great effects: a row of lightning, a rocket, a ball of fire, a rainbow.</summary>
internal sealed class Blasts(PlayStage stage)
{
    Sparks Sparks => stage.Board.Sparks;

    public void Lightning(Vector2 at)
    {
        ZNSoundHelper.Play("lightning_row");
        stage.Shake(3);
        Sparks.Streaks.Burst(14, at, Palette.Lemon);
        var beam = Sparks.Add(new Sprite("fx-lightning") { Y = at.Y });
        Tween.Value(0, 1, 0.45f, t =>
        {
            // The beam flips upright and upside down every ninth of its 0.45 seconds. Its height
            // shoots up within about the first seventh, then shrinks to nothing: at t = 0.5 it is
            // 1.25 * 0.75, about 0.94.
            var flip = (int)(t * 9) % 2 == 0 ? 1 : -1;
            beam.Scale = new(1, flip * Math.Min(t * 9, 1.25f * (1 - t * t)));
        }).Ease(Ease.Linear).Target(beam).Then(beam.Destroy);
    }

    public void Fire(Vector2 at)
    {
        ZNSoundHelper.Play("fire_blast");
        stage.Shake(7);
        stage.Board.Recoil(at, 2.6f);
        Sparks.Smoke.Burst(12, at);
        Sparks.Shocks.Burst(1, at, Palette.Glow);
        Sparks.Flames.Burst(20, at);
        Sparks.Streaks.Burst(12, at, Palette.Honey);
        var ball = Sparks.Add(new Sprite("fx-fire-burst") { Position = at, Zoom = 0.25f });
        ball.ScaleTo(1.45f, 0.4f).Ease(Ease.OutCubic);
        ball.RotateBy(25, 0.45f);
        // Ends at 0.45 seconds, with the turn and after the growth, so the ball is gone only when
        // all three are done.
        ball.FadeTo(0, 0.25f).Delay(0.2f).Then(ball.Destroy);
        var flash = Sparks.Add(new Sprite("fx-flash") { Position = at, Zoom = 1.6f });
        flash.ScaleTo(2.2f, 0.2f).Ease(Ease.OutCubic);
        flash.FadeTo(0, 0.15f).Delay(0.05f).Then(flash.Destroy);
    }

    public void Rocket(Vector2 at, float height)
    {
        ZNSoundHelper.Play("firecracker_up");
        Sparks.Puffs.Burst(5, at);
        var rocket = Sparks.Add(new SceneObject("Rocket")
        {
            Position = at,
            Children =
            {
                new Sprite("fx-rocket-trail") { Pivot = new(0.5f, 1), Y = -0.4f, Zoom = 0.8f },
                new Sprite("fx-rocket"),
            },
        });
        // Height is the distance to climb, not the place to reach. Dividing by the schedule's
        // speed, with linear easing, keeps the flight in step with whatever TurnSchedule times by
        // it.
        rocket.MoveBy(new(0, height), height / TurnSchedule.RocketSpeed).Ease(Ease.Linear).Then(() =>
        {
            Sparks.Firework(rocket.Position, Palette.Amber);
            stage.Shake(2.5f);
            rocket.Destroy();
        });
    }

    public void Rainbow(Vector2 at)
    {
        ZNSoundHelper.Play("rainbow_match");
        // The burst grows with the number of tints: six, for example, would give 30 streaks and 12
        // petals.
        foreach (var color in BubbleLook.AllTints)
        {
            Sparks.Streaks.Burst(5, at, color);
            Sparks.Petals.Burst(2, at, color);
        }
    }
}
