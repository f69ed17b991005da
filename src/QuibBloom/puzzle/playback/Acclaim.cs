namespace QuibBloom;

/// <summary>
/// What a great shot gets beyond its pops, in three grades: light behind the bubbles, a run of bells, a tremor, and the quib's
/// joy. Nothing waits for it and none of it covers the board.
/// </summary>
internal static class Acclaim
{
    const float Seconds = 1;

    /// <summary>The gains from which each grade begins.</summary>
    static readonly int[] Grades = [9, 22, 45];

    /// <summary>A rescued baby or a carrot counts as much as this many bubbles.</summary>
    const int RescueWorth = 4;

    public static void Show(PlayStage stage, Turn turn)
    {
        var worth = 0;
        var gains = 0;
        var middle = Vector2.Zero;
        foreach (var happened in turn.Events.Where(happened => happened.IsGain))
        {
            worth += happened.Piece.Type is BubbleType.Baby or BubbleType.Carrot ? RescueWorth : 1;
            middle += Board.Center(happened.Cell);
            gains++;
        }

        var grade = Grades.Count(least => worth >= least);
        if (grade > 0)
        {
            PlaySounds.PlayGreatShot(grade);
            stage.Shake(1.2f * grade);
            Shine(stage, middle / gains, grade);
            Rejoice(stage, grade);
        }
    }

    static void Shine(PlayStage stage, Vector2 at, int grade)
    {
        var top = stage.Board.ToLocal(new(0, View.Top - PlayHud.Height - 2)).Y;
        var light = stage.Board.Add(new Sprite("fx-rays")
        {
            Order = -1,
            Wide = true,
            Position = at with { Y = Math.Min(at.Y, top) },
            Width = 4 + 1.6f * grade,
            Tint = Palette.Glow,
        });
        light.ScaleTo(1, Seconds / 2).From(new(0.3f)).Ease(Ease.OutCubic);
        light.RotateBy(15 + 10 * grade, Seconds).Ease(Ease.OutCubic);
        light.FadeTo(0, Seconds / 2).Delay(Seconds / 2).Then(light.Destroy);
        stage.Board.Sparks.Glints.Burst(6 * grade, light.Position);
    }

    static void Rejoice(PlayStage stage, int grade)
    {
        var quib = stage.Shooter.Quib;
        PlaySounds.PlayCheer();
        quib.Cheer(0.5f + 0.5f * grade, zest: 0.85f + 0.15f * grade);
        if (grade > 1)
        {
            stage.Falling.Sparks.Petals.Burst(5 * grade, quib.Position + new Vector2(0, 2), Palette.Pink);
        }
    }
}
