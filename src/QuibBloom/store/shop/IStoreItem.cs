namespace QuibBloom;

/// <summary>One entry of the store's column.</summary>
public interface IStoreItem
{
    /// <summary>Higher stands further up.</summary>
    int GetPriority(bool isMoreOffer);

    float GetHeight();

    bool IsEnabled(bool isMoreOffer);

    /// <summary>Null for an entry that sells nothing.</summary>
    ShopItem? GetItem();

    SceneObject GetSceneObject();

    void Init(ShopItem? shopItem, IStoreItemCallbackReceiver callbackReceiver);
}

/// <summary>Hears how an entry's request was answered.</summary>
public interface IStoreItemCallbackReceiver
{
    /// <param name="coinAnimationRoot">Where coins fly from; null for no shower.</param>
    void OnClick(ShopItem? shopItem, bool isSuccess, SceneObject? coinAnimationRoot);
}
