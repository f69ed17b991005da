namespace QuibBloom;

/// <summary>Not available yet: the popup that asks whose progress to keep. Only its parameter exists.</summary>
public sealed class SelectDataPopupHandler
{
    public sealed class Param
    {
        public string serverCoin = "";
        public string serverStar = "";
        public string lastSyncTime = "";
        public string deviceCoin = "";
        public string deviceStar = "";
    }
}
