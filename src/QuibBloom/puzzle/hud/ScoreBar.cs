namespace QuibBloom;

/// <summary>The score, counting up, on a bar that is full at the third star. Each star opens as the sap reaches it.</summary>
internal sealed class ScoreBar : SceneObject
{
    const float Width = 5.75f;
    const float Length = Width - 0.2f;
    const float SapHeight = 0.39f;
    const float StarWidth = 0.86f;

    /// <summary>The start of the bar is kept free of stars for the number.</summary>
    const float NumberRoom = 2.05f;

    /// <summary>The share of the way to the true score that the shown one goes in a step.</summary>
    const float Catching = 0.16f;

    static readonly ParticleStyle Glint = new("fx-glint", "fx-star") { Growth = 0.2f, Drag = 3, Colors = [Palette.Glow] };

    readonly int[] thresholds;
    readonly Sprite[] stars;
    readonly FillBarProgress fill =
        new("bar-fill", new(Length, SapHeight)) { X = Length / 2, IsLeftDraw = false, CornerRadius = SapHeight / 2 };
    readonly Label number =
        new("0", Lettering.Counter with { Size = 0.42f }) { Align = TextAlign.Left, X = 0.16f, MaxWidth = 1.45f };
    readonly Emitter glints = new(Glint);
    int shown;
    int opened;

    /// <summary>Its origin is the left end of the sap.</summary>
    public ScoreBar(int[] starScores)
    {
        thresholds = [.. starScores.Take(LevelTool.MaxStars)];
        Add(new Sprite("bar") { Width = Width, X = Length / 2 });
        Add(fill);
        stars = [.. thresholds.Select(_ => Add(new Sprite("star-empty") { Width = StarWidth, Y = 0.04f }))];

        // From the right, so that stars whose scores lie close together still stand apart.
        var limit = Length;
        for (var i = stars.Length - 1; i >= 0; i--)
        {
            stars[i].X =
                Math.Min(limit, Math.Max(Length * thresholds[i] / Math.Max(1, thresholds[^1]), NumberRoom + StarWidth * i));
            limit = stars[i].X - StarWidth;
        }

        Add(number);
        Add(glints);
        Components.Add(new Ticker(Count));
    }

    public int Score { get; private set; }

    public void Pay(int points) => Score += points;

    void Count()
    {
        if (shown >= Score)
        {
            return;
        }

        shown += (int)MathF.Ceiling((Score - shown) * Catching);
        number.Text = shown.Grouped();
        for (; opened < stars.Length && shown >= thresholds[opened]; opened++)
        {
            ZNSoundHelper.Play($"clear_star{opened + 1}", volume: 0.6f);
            stars[opened].Image = "star";
            stars[opened].ScaleTo(1.15f, 0.7f).From(new Vector2(2.2f)).Ease(Ease.OutElastic);
            glints.Burst(12, stars[opened].Position);
        }

        fill.Percent = 100 * Math.Max(SapHeight, Filled()) / Length;
    }

    /// <summary>Measured from star to star, so that the sap meets each one wherever it had to be put.</summary>
    float Filled()
    {
        if (opened == stars.Length)
        {
            return Length;
        }

        var (fromX, fromScore) = opened == 0 ? (0, 0) : (stars[opened - 1].X, thresholds[opened - 1]);
        return float.Lerp(fromX, stars[opened].X, (shown - fromScore) / (float)(thresholds[opened] - fromScore));
    }
}
