namespace QuibBloom;

/// <summary>The beam along the top, with menu, score and mission. The board's upper rows pass behind it.</summary>
internal sealed class PlayHud : Anchor
{
    /// <summary>How much of the view it covers.</summary>
    public const float Height = 1.6f;

    const float Row = -0.72f;

    public PlayHud(Round round, Data.Level level, string theme) : base(0, 1)
    {
        Add(new Sprite($"bg-{theme}-5-plate") { Pivot = new(0.5f, 0.84f), Wide = true });
        Add(Menu);
        Score = Add(new ScoreBar(level.boardCondition.starScore ?? []) { Position = new(-3.72f, Row) });
        Mission = Add(new MissionCounter(round) { Position = new(4.15f, Row) });
    }

    public IconButton Menu { get; } = new("icon_menu") { Name = "Menu", Position = new(0.85f - View.Width / 2, Row) };

    public ScoreBar Score { get; }

    public MissionCounter Mission { get; }
}
