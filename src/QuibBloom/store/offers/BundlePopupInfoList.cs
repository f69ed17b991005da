namespace QuibBloom;

/// <summary>How each offer looks in its popup.</summary>
public sealed class BundlePopupInfoList : SingletonScriptableBase<BundlePopupInfoList>
{
    public BundlePopupInfo[] list = [];

    /// <summary>None, with a line in the log, when there is not exactly one row for it.</summary>
    public BundlePopupInfo? this[string shopItemId] => Only(list, row => row.shopItemId, shopItemId);

    protected override void Check() => list = Sound(list, row => row.shopItemId, row =>
        Catalogue.FindFault(row.shopItemId) ?? (row.beforeCoinCount < 1 ? $"a beforeCoinCount of {row.beforeCoinCount}" : null));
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
