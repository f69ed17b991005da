/*
 * Runs one tween sequence for each rescued piece that TurnPlayback takes off the board, and
 * returns without waiting for it. The counter goes down only when the piece arrives. Until then
 * the flyer stays among stage.Flyers, whose children an unhurried Finale waits for.
 */
namespace QuibBloom;

/// <summary>A freed baby or a collected carrot jumps for joy and then flies to the mission's counter.</summary>
internal static class MissionFlight
{
    const float Cheer = 0.32f;
    const float Flight = 0.6f;

    public static void Start(PlayStage stage, BubbleType type, Vector2 worldPosition)
    {
        var isBaby = type == BubbleType.Baby;
        if (isBaby)
        {
            ZNSoundHelper.Play(PlaySounds.Baby());
        }
        else
        {
            PlaySounds.PlayNoise("carrot_crunch");
        }

        var counter = stage.Hud.Mission;
        // A bubble above the view starts from the top edge instead, so that its jump can be seen.
        var flyer = stage.Flyers.Add(new SceneObject("Saved")
        {
            Position = worldPosition with { Y = Math.Min(worldPosition.Y, View.Top) },
            Zoom = 0.7f,
            Children = { new Sprite("glow") { Width = 2.2f }, new Sprite(isBaby ? "baby-happy" : "carrot") },
        });
        flyer.PunchRotation(16, Cheer + Flight, swings: 5);
        // The random wait spreads out pieces freed at the same moment; the whole takes between
        // 0.92 and 1.04 seconds.
        new Sequence()
            .Append(flyer.ScaleTo(1.3f, Cheer).Ease(Ease.OutBack, 2.5f))
            .Join(flyer.MoveBy(new(Jitter.Around(0.4f), 0.55f), Cheer))
            .Wait(Jitter.Between(0, 0.12f))
            .Append(flyer.MoveTo(counter.Icon.WorldPosition, Flight).Arc(new(-0.8f, -1.3f)).Ease(Ease.InOutSine))
            .Join(flyer.ScaleTo(0.7f, Flight).Ease(Ease.InQuad))
            .Target(flyer)
            .Then(() =>
            {
                counter.Change(-1);
                flyer.Destroy();
            });
    }
}
