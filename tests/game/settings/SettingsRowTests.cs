/*
 * Checks that the settings tables hold the rows the game asks for by key, and that the pictures
 * they name exist. KeyedTables sets the keys found in a table beside the keys asked of it. The
 * test finds the tables by reflection, loads them all, and then compares keys and pictures. A
 * table with a string indexer that is missing from KeyedTables fails the test, so the list has to
 * grow with the game.
 */
namespace Tests;

/// <summary>Whoever asks a table for a new key adds the key here.</summary>
public class SettingsRowTests
{
    static readonly string[] Boosters = [ItemId.SuperGuide, ItemId.Rainbow, ItemId.Fire, ItemId.Firecracker, ItemId.Lightning];

    static readonly string[] StoreOffers =
        [BeginnerBundle.Id, SpecialBundle.Id, LimitedBundle.Id, WeekendBundle.Id, "blackfriday"];

    /// <summary>
    /// A property rather than a field, so the tables are read while the host runs and not when the
    /// class is loaded. Some asked keys come from other tables: the shop, for example, must have
    /// the items that the bundle and store rows point to.
    /// </summary>
    static Dictionary<Type, Table> KeyedTables => new()
    {
        [typeof(AlertPopupInfoList)] = new(
            AlertPopupInfoList.Instance.list.Select(row => row.key),
            ["Exit", "RequestFail", "GiftTaken", "LoadFail", "ShowFail", "NotSeason"]),
        [typeof(BundlePopupInfoList)] = new(
            BundlePopupInfoList.Instance.list.Select(row => row.shopItemId),
            [.. StoreOffers, DontGiveUp.FirstBundle, DontGiveUp.SecondBundle, "hardlevel", "masterofepisode"]),
        [typeof(StoreItemInfos)] = new(
            StoreItemInfos.Instance.list.Where(row => row.isOnStore && row.isSpecialBundle).Select(row => row.shopItemId),
            [.. StoreOffers, "christmas1", "christmas2", "christmas3"]),
        [typeof(ItemStoreInfoList)] = new(
            ItemStoreInfoList.Instance.list.Select(row => row.shopItemId),
            [.. Boosters, ItemStoreInfoList.More5Bubbles, ItemStoreInfoList.More3Bubbles]),
        [typeof(ItemTutorialInfoList)] = new(ItemTutorialInfoList.Instance.list.Select(row => row.itemId), Boosters),
        [typeof(InventoryItem)] = new(
            Catalogue.Instance.inventoryItems.Select(item => item.id),
            [
                .. typeof(ItemId).GetFields().Select(id => (string)id.GetValue(null)!),
                .. Catalogue.Instance.shopItems.SelectMany(item => item.rewards).Select(reward => reward.itemId),
            ]),
        [typeof(ShopItem)] = new(
            Catalogue.Instance.shopItems.Select(item => item.id),
            [
                "adfree", "piggybank", "holidaypass", "thanksgivingpass",
                .. BundlePopupInfoList.Instance.list.Select(row => row.shopItemId),
                .. StoreItemInfos.Instance.list.Select(row => row.shopItemId),
                .. StoreItemInfos.Instance.coinList.Select(row => row.shopItemId),
            ]),
    };

    [Fact]
    public void EveryRowThatIsAskedForExistsOnceWithItsPictures() => Fresh.Run(host =>
    {
        // Picks types whose direct base is the closed generic singleton. Instance is looked up on
        // that base because reflection does not return inherited static properties by default.
        var tables = typeof(Catalogue).Assembly.GetTypes()
            .Where(type => type.BaseType is { IsConstructedGenericType: true, ContainsGenericParameters: false } parent
                && parent.GetGenericTypeDefinition() == typeof(QuibBloom.SingletonScriptableBase<>))
            .Select(type => type.BaseType!.GetProperty("Instance")!.GetValue(null)!)
            .ToList();
        // ToList above has already read every Instance, so errors from loading a table show up
        // here.
        Assert.Empty(host.TakeErrors());

        // A new table with rows by key cannot stay out of the list above.
        var keyed = tables.Select(table => table.GetType()).Where(type => type.GetProperty("Item", [typeof(string)]) != null);
        // C# names an indexer "Item" in reflection, so this finds tables that can be asked by a
        // string key.
        Assert.Empty(keyed.Except(KeyedTables.Keys));

        // A count of 0 means a missing row and 2 a duplicate, and both are listed, in the form
        // "ShopItem: adfree". A key asked for twice does no harm, since it is looked up separately
        // each time.
        Assert.Empty(
            from table in KeyedTables
            from key in table.Value.Asked
            where table.Value.Rows.Count(row => row == key) != 1
            select $"{table.Key.Name}: {key}");

        var pictures = tables.SelectMany(PicturesIn).ToList();
        Assert.NotEmpty(pictures);
        // An empty name is allowed and means that the row has no picture.
        Assert.Empty(pictures.Except([.. Art.Names, ""]));
    });

    /// <summary>
    /// Walks public fields and goes down into collections of objects, so rows within rows are
    /// reached. A string is a sequence of char, which is not a sequence of object, so other text
    /// falls through to the empty case.
    /// </summary>
    static IEnumerable<string> PicturesIn(object holder) => holder.GetType().GetFields().SelectMany(field =>
        field.GetValue(holder) switch
        {
            string name when field.Name.EndsWith("SpriteName", StringComparison.OrdinalIgnoreCase) => [name],
            IEnumerable<object> rows => rows.SelectMany(PicturesIn),
            _ => [],
        });

    sealed record Table(IEnumerable<string> Rows, string[] Asked);
}
