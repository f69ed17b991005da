using System.Globalization;

namespace QuibBloom;

/// <summary>The score, counting up, on a bar that is full at the third star. Each star opens as the sap reaches it.</summary>
internal sealed class ScoreBar : SceneObject
{
    const float Width = 5.7f;
    const float Rim = 0.1f;
    const float StarWidth = 0.86f;

    /// <summary>The share of the way to the true score that the shown one goes in a step.</summary>
    const float Catching = 0.16f;

    readonly int[] thresholds;
    readonly Sprite[] stars;
    readonly Sprite fill = new("bar-fill") { Pivot = new(0, 0.5f), X = Rim - Width / 2, Active = false };
    readonly Label number = new("0", Lettering.Counter with { Size = 0.46f }) { Align = TextAlign.Left, Position = new(0.2f - Width / 2, -0.55f) };
    readonly Emitter glints = new(new ParticleStyle("fx-glint", "fx-star") { Growth = 0.2f, Drag = 3, Colors = [Color.Hex(0xfff3a0)] });
    int shown;
    int opened;

    public ScoreBar(int[] starScores)
    {
        thresholds = [.. starScores.Take(LevelTool.MaxStars)];
        Add(new Sprite("bar") { Width = Width });
        Add(fill);
        stars = [.. thresholds.Select(_ => Add(new Sprite("star-empty") { Width = StarWidth, Y = 0.04f }))];

        // From the right, so that stars whose scores lie close together still stand apart.
        var limit = Width / 2 - 0.2f;
        for (var i = stars.Length - 1; i >= 0; i--)
        {
            stars[i].X = Math.Min(limit, Math.Max(fill.X + Filled(thresholds[i]), fill.X + StarWidth * (i + 0.5f)));
            limit = stars[i].X - StarWidth;
        }

        Add(number);
        Add(glints);
        Components.Add(new Ticker(Count));
    }

    public int Score { get; private set; }

    public void Add(int points) => Score += points;

    float Filled(int score) => (Width - 2 * Rim) * Math.Min(1, score / (float)Math.Max(1, thresholds.LastOrDefault()));

    void Count()
    {
        if (shown >= Score)
        {
            return;
        }

        shown += (int)MathF.Ceiling((Score - shown) * Catching);
        number.Text = shown.ToString("N0", CultureInfo.InvariantCulture);
        (fill.Active, fill.Width) = (true, Math.Max(fill.Height, Filled(shown)));
        for (; opened < stars.Length && shown >= thresholds[opened]; opened++)
        {
            ZNSoundHelper.Play($"clear_star{opened + 1}", volume: 0.6f);
            stars[opened].Image = "star";
            stars[opened].ScaleTo(1.15f, 0.7f).From(new Vector2(2.2f)).Ease(Ease.OutElastic);
            glints.Burst(12, stars[opened].Position);
        }
    }
}
