namespace QuibBloom;

/// <summary>The row along the top: menu, score and mission.</summary>
internal sealed class PlayHud : Anchor
{
    /// <summary>How much of the view it covers.</summary>
    public const float Height = 1.6f;

    const float Row = -0.85f;

    public PlayHud(Round round, Data.Level level) : base(0, 1)
    {
        Add(new Sprite("play-shade") { Pivot = new(0.5f, 1), Size = new(View.Width, 2.25f) });
        Add(Menu);
        Score = Add(new ScoreBar(level.boardCondition.starScore ?? []) { Position = new(-3.72f, Row) });
        Mission = Add(new MissionCounter(round) { Position = new(4.15f, Row) });
    }

    public IconButton Menu { get; } = new("icon_menu") { Name = "Menu", Position = new(0.85f - View.Width / 2, Row) };

    public ScoreBar Score { get; }

    public MissionCounter Mission { get; }
}
