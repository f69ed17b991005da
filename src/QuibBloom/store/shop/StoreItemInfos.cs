namespace QuibBloom;

/// <summary>The store's shelves: which catalogue items stand there, how they look and who sees them first.</summary>
public sealed class StoreItemInfos : SingletonScriptableBase<StoreItemInfos>
{
    public BundleInfo[] list = [];
    public CoinItemInfo[] coinList = [];

    /// <summary>The first bundle row of that id, or an empty one.</summary>
    public BundleInfo this[string shopItemId] => Array.Find(list, row => row.shopItemId == shopItemId) ?? new();

    protected override void Check()
    {
        list = Sound(list, row => row.shopItemId, row => Catalogue.FindFault(row.shopItemId));
        coinList = Sound(coinList, row => row.shopItemId, row => Catalogue.FindFault(row.shopItemId));
    }

    /// <summary>What bundle and coin rows have in common.</summary>
    public abstract class Row
    {
        public string shopItemId = "";
        public string iconSpriteName = "";
        public bool showWhenIsRich;
        public bool showWhenIsUnRich;

        /// <summary>Whether this player sees it without asking for more offers.</summary>
        public bool IsFeaturedFor(bool isPayer) => isPayer ? showWhenIsRich : showWhenIsUnRich;
    }

    public sealed class CoinItemInfo : Row;

    public sealed class BundleInfo : Row
    {
        /// <summary>The ribbon under the name of a regular bundle.</summary>
        public string titleSpriteName = "";

        public bool isOnStore;
        public bool isSpecialBundle;

        /// <summary>The card of a special bundle.</summary>
        public string backgroundSpriteName = "";

        /// <summary>Empty for none.</summary>
        public string badgeSpriteName = "";

        /// <summary>The weekend's bundle says by itself when it ends.</summary>
        public string badgeText = "";

        public bool isRibbon;
        public bool enableGlow;

        /// <summary>From the usual place of the picture.</summary>
        public Vector2 iconPosition;
    }
}
