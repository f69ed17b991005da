namespace QuibBloom.Data;

/// <summary>The player's lifetime counters, which the achievements read.</summary>
public sealed class UserData : ContextHolder<UserData.Record>
{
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
}
