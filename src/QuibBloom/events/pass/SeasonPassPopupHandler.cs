namespace QuibBloom;

/// <summary>Not available yet: the season pass's popup. Only its parameter exists.</summary>
public sealed class SeasonPassPopupHandler
{
    public sealed class Param
    {
        public bool isLevelUpAnim;
        public SeasonPassStep? lastStep;
    }
}
