namespace QuibBloom;

/// <summary>Flies a shot along its traced path. The view climbs after one that would leave it.</summary>
internal static class ShotFlight
{
    const float Speed = 30;

    /// <summary>A long flight is quicker, so that it takes no longer than this.</summary>
    const float LongestFlight = 0.9f;

    const float TrailGap = 0.28f;

    /// <summary>The least room between a shot and the top of the view.</summary>
    const float Sight = 2.2f;

    public static IEnumerator Fly(PlayStage stage, Turn turn)
    {
        var path = turn.Path;
        var tint = BubbleLook.Tint(turn.Shot).WithAlpha(0.7f);

        // Turned along the flight and stretched, with the bubble turned back inside it so that its picture stays upright.
        var carrier = stage.Board.Add(new SceneObject("Shot") { Position = path[0], Scale = new(1.12f, 0.92f), Order = 3 });
        var bubble = BubbleHandler.Create(turn.Shot, carrier).Object;
        var speed = Math.Max(Speed, path.Zip(path.Skip(1), Vector2.Distance).Sum() / LongestFlight);
        var left = 0f;
        for (var corner = 1; corner < path.Count; corner++)
        {
            var way = path[corner] - path[corner - 1];
            carrier.Rotation = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));
            bubble.Rotation = -carrier.Rotation;
            for (var length = way.Length(); length > 0;)
            {
                if (left <= 0)
                {
                    Follow(stage, carrier);
                    yield return null;
                    left = speed * Time.Delta;
                }

                var step = Math.Min(Math.Min(left, TrailGap), length);
                left -= step;
                length -= step;
                carrier.Position = path[corner] - Vector2.Normalize(way) * length;
                stage.Board.Sparks.Trails.Burst(1, carrier.Position, tint);
            }

            if (corner < path.Count - 1)
            {
                PlaySounds.PlayNoise("bubble_bounce");
                stage.Board.Sparks.Glints.Burst(4, path[corner] + new Vector2(Math.Sign(way.X) * 0.4f, 0));
            }
        }

        carrier.Destroy();
    }

    static void Follow(PlayStage stage, SceneObject shot) =>
        stage.Lift = Math.Clamp(stage.Board.Y + shot.Y + Sight - (View.Top - PlayHud.Height), 0, stage.MostLift);
}
