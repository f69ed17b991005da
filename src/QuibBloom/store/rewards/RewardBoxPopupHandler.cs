namespace QuibBloom;

public sealed class RewardBoxPopupHandler
{
    public const string QuibsGiftTitle = "Title_quibsgift";

    public enum BoxType
    {
        Default,
        Purple,
    }

    public sealed class Param
    {
        public string itemId = "";
        public int count;
        public string? titleSpriteNameAlias;
        public bool isEpisodeClear;
        public BoxType boxType;
        public Action? onClaim;
    }
}

public sealed class RewardItemPopupHandler
{
    public sealed class Param
    {
        public string itemId = "";
        public int count;
        public bool isAutoClose;
    }
}

public sealed class MetaRewardPopupHandler
{
    public enum Result
    {
        DEFAULT,
        GET_BOX,
    }
}

public sealed class FreeBoosterPopupHandler
{
    public enum Result
    {
        WATCH,
        CLOSE,
    }
}

public sealed class HeartPopupHandler
{
    public enum Result
    {
        BUY,
        CLOSE,
    }
}

public sealed class UpdatePopupHandler
{
    public const string Version = "20.1020.00";

    public static bool Seen => Preferences.GetInt("UpdatePopupSeen_" + Profile.CurrentVersion) == 1;
}
