namespace QuibBloom.Data;

/// <summary>An episode of the world map, or a pack of event levels.</summary>
public sealed class Package : ContextHolder<Package.Record>
{
    public sealed class Record
    {
        public bool locked = true;
        public bool isClear;
    }

    public string name = "";
    public int unLockStarCount;
    public int unLockCoinCount;
    public string theme = "";

    /// <summary>Names the look of the treasure box at the episode's end.</summary>
    public string boxState = "";

    public Level[] levels = [];

    /// <summary>The place among the episodes (or among the event packs), from 0.</summary>
    public int index;

    internal bool IsEvent { get; set; }

    internal bool IsOpenAtStart => IsEvent || index == 0;

    protected internal override string ArrayKey => name;

    protected override UploadClientDataParam? CloudRecord => IsEvent ? null : CloudRecords.Episode(index);

    protected override void OnLoaded() => record.locked &= !IsOpenAtStart;

    protected override Record Complete(Record salvaged)
    {
        salvaged.locked &= levels.All(level => level.record.locked);
        salvaged.isClear |= levels.All(level => level.record.isClear);
        return salvaged;
    }
}
