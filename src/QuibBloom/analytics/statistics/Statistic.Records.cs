namespace QuibBloom;

public sealed partial class Statistic
{
    /// <summary>The running play. The combo and the continues are not its own: they carry over from play to play.</summary>
    public sealed class PlayStats
    {
        public Data.Level? level;
        public Data.Package? package;
        public ClearInfo clearInfo = new();
        public PlayInfo playInfo = new();
        public Dictionary<PurchasableItem, ItemInfo> itemInfos = NewItemInfos();
        public int currentCombo;
        public int currentContinueCount;
        public int currentRewardContinueCount;

        /// <summary>How a play ended. Score, stars and moves belong to a clear, the other remainders to a failure.</summary>
        public sealed class ClearInfo
        {
            public bool isClear;
            public int playTime;
            public int score;
            public int starCount;
            public int remainMoveCount;
            public int remainLineCount;
            public int remainNormalBubbleCount;
            public int remainBlockerCount;
            public int remainMissionCount;
        }

        public sealed class PlayInfo
        {
            /// <summary>How often a combo has reached each length, counted round in sixes.</summary>
            public readonly int[] comboCount = new int[6];
            public int getMoveCount;
            public int useMoveCount;
            public int maxComboCount;
        }
    }

    /// <summary>This run of the game.</summary>
    public sealed class SessionStats
    {
        public readonly Dictionary<PurchasableItem, ItemInfo> itemInfos = NewItemInfos();
        public int playedLevelCountInSession;

        /// <summary>Every play that came to an end, the failed ones too.</summary>
        public int clearedLevelCountInSession;
        public int starCountInSession;
        public int maxLevelNumberInSession;
        public bool didGetMoreSpin;
        public int rewardContinueCount;
    }
}
