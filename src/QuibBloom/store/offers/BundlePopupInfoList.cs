namespace QuibBloom;

/// <summary>How each offer looks in its popup.</summary>
public sealed class BundlePopupInfoList : SingletonScriptableBase<BundlePopupInfoList>
{
    public BundlePopupInfo[] list = [];

    /// <exception cref="InvalidOperationException">There is not exactly one row for it.</exception>
    public BundlePopupInfo this[string shopItemId] => list.Single(row => row.shopItemId == shopItemId);

    public BundlePopupInfo? Find(string shopItemId) => Array.Find(list, row => row.shopItemId == shopItemId);
}

/// <summary>A row of <see cref="BundlePopupInfoList"/>, and the parameter of <see cref="BundlePopupHandler"/>.</summary>
public sealed class BundlePopupInfo
{
    public string shopItemId = "";
    public string bgSpriteName = "";
    public string iconSpriteName = "";

    /// <summary>Empty for none.</summary>
    public string badgeSpriteName = "";

    public bool isRibbonOn;
    public string ribbonText = "";

    /// <summary>The coins that the same money buys in a plain pack.</summary>
    public int beforeCoinCount;

    /// <summary>From the usual place of the picture.</summary>
    public Vector2 iconPosition;

    public bool isHardLevel;
}
