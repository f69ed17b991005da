using System.Text.Json.Serialization;

namespace QuibBloom.Data;

/// <summary>
/// One level: its layout, its conditions and the player's progress. Level texts list the members in this order.
/// </summary>
public sealed class Level : ContextHolder<Level.Record>
{
    public sealed class Record
    {
        public bool locked = true;
        public bool isClear;
        public int starCount;
        public int bestScore;
        public bool isGainReward;
        public bool everLoseHeart;
    }

    Bubble[]? layout;

    public string? author { get; set; }

    /// <summary>The place in its episode, from 0.</summary>
    public int num { get; set; }

    /// <summary>The layout; empty when the level has none yet.</summary>
    [JsonIgnore]
    public Bubble[] bubbles
    {
        get => WrittenBubbles ?? [];
        set => WrittenBubbles = value;
    }

    /// <summary>Level texts tell an absent layout from an empty one; the game need not.</summary>
    [JsonInclude, JsonPropertyName(nameof(bubbles))]
    internal Bubble[]? WrittenBubbles
    {
        get => layout ??= PackedBubbles.Count == 0 ? null : PackedLayout.Unpack(PackedBubbles);
        set
        {
            layout = value;
            PackedBubbles = default;
        }
    }

    public ClearCondition clearCondition { get; set; } = new();
    public BoardCondition boardCondition { get; set; } = new();
    public bool isHardLevel { get; set; }

    /// <summary>The place among all regular levels, from 0; for an event level, the place in its pack.</summary>
    public int levelNumber { get; set; }

    /// <summary>
    /// Set for this run when the level's first clear has earned the episode's treasure box. The map goes by the record.
    /// </summary>
    public bool isRewardAnimation { get; set; }

    /// <summary>
    /// The layout as the master file holds it. A run plays few of the levels, so each is unpacked when asked for.
    /// </summary>
    internal ArraySegment<byte> PackedBubbles { get; set; }

    internal Package? Pack { get; set; }

    protected override UploadClientDataParam? CloudRecord => Pack is { IsEvent: false } ? CloudRecords.Episode(Pack.index) : null;

    protected override void OnLoaded()
    {
        record.locked &= !(num == 0 && Pack is { IsOpenAtStart: true });
        record.starCount = Math.Clamp(record.starCount, 0, LevelTool.MaxStars);
        record.bestScore = Math.Max(record.bestScore, 0);
    }

    // A level that came back locked or uncleared would bar the way.
    protected override Record Complete(Record salvaged)
    {
        salvaged.isClear |= salvaged.starCount > 0 || salvaged.bestScore > 0;
        salvaged.locked &= !salvaged.isClear && num > 0 && Pack?.levels[num - 1].record.isClear != true;
        return salvaged;
    }
}
