namespace QuibBloom;

/// <summary>Not available yet: the piggy bank's popup after a clear. Only its parameter exists.</summary>
public sealed class PiggyBankClearPopupHandler
{
    public sealed class Param
    {
        public int starCount;
        public bool isHardLevel;
    }
}
