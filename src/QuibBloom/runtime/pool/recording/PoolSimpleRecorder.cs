/*
 * Each get adds 1 to an item's running count and each abandon takes 1 away, while Change widens
 * that item's range to hold the new count. WriteProfile turns the ranges into a table and a
 * warm-up summary.
 */
namespace QorvModule.ZNPool;

/// <summary>Keeps only the least and the most copies of each item that were in use at once.</summary>
public sealed class PoolSimpleRecorder : IPoolRecorder
{
    readonly Dictionary<string, (int Count, int Min, int Max)> recordsDictionary = [];

    public void OnGetItem(string itemName) => Change(itemName, 1);

    public void OnAbandon(string itemName) => Change(itemName, -1);

    public void WriteProfile()
    {
        var lines = recordsDictionary.Select(FormattableString (item) => $"{item.Key},{item.Value.Min},{item.Value.Max}");
        PoolRecordManager.WriteTable("pool_simple_profile", "itemName,minTotal,maxTotal", lines);
        PoolRecordManager.WriteSummary(recordsDictionary
            .Where(item => item.Value.Max > 0)
            .Select(item => new PoolSetting.WarmUpInfo(item.Key, item.Value.Max)));
    }

    void Change(string itemName, int step)
    {
        // An unseen item starts at (0, 0, 0), so an abandon followed by a get leaves (0, -1, 0)
        // and earns no warm-up entry.
        var (count, min, max) = recordsDictionary.GetValueOrDefault(itemName);
        count += step;
        recordsDictionary[itemName] = (count, Math.Min(min, count), Math.Max(max, count));
    }
}
