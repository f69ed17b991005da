namespace QuibBloom.Data;

/// <summary>The player's lifetime counters, which the achievements read.</summary>
public sealed class UserData : ContextHolder<UserData.Record>
{
    // Far beyond any player, and far from where counting on or adding two up would overflow.
    const int MostCount = 100_000_000;

    public sealed class Record
    {
        public int useItemRainbowCount;
        public int useComboRainbowCount;
        public int useItemLightningCount;
        public int useComboLightningCount;
        public int useItemFireCount;
        public int useComboFireCount;
        public int useItemFirecrackerCount;
        public int useComboFirecrackerCount;
        public int useItemSuperguideCount;
        public int BubblePopWolfCount;
        public int BubblePopBabyCount;
        public int BubblePopCarrotCount;
        public bool isFirstPlay;
    }

    protected override UploadClientDataParam? CloudRecord => CloudRecords.Game;

    protected override void OnLoaded()
    {
        foreach (var counter in typeof(Record).GetFields())
        {
            if (counter.GetValue(record) is int count)
            {
                counter.SetValue(record, Math.Clamp(count, 0, MostCount));
            }
        }
    }
}
