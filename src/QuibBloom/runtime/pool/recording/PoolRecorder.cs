/*
 * Turns pool events into a running history per item, from which WriteProfile makes a table and a
 * suggested warm-up list. Change copies the item's last counts, applies the difference and appends
 * the result with the time. The counts come from events alone, so they rely on the manager
 * reporting a new copy before handing it out.
 */
namespace QorvModule.ZNPool;

/// <summary>Keeps the number of used and idle copies of each item after every event.</summary>
public sealed class PoolRecorder : IPoolRecorder
{
    readonly Dictionary<string, List<Record>> recordsDictionary = [];

    /// <summary>
    /// A new copy counts as idle even when made for a request; the OnGetItem that follows moves it,
    /// so used and idle go from 0, 0 to 0, 1 to 1, 0.
    /// </summary>
    public void OnInstantiate(string itemName, InstantiateReason reason) => Change(itemName, 0, 1);

    public void OnGetItem(string itemName)
    {
        var known = recordsDictionary.TryGetValue(itemName, out var records);
        Debugger.Assert(known, "item이 없습니다. " + itemName);
        if (known)
        {
            // The list has a last record because Change adds one as soon as it creates a list.
            Debugger.Assert(records![^1].InactiveCount > 0, "IsPrepared 상태의 아이템이 없습니다! " + itemName);
            Change(itemName, 1, -1);
        }
    }

    public void OnAbandon(string itemName)
    {
        if (recordsDictionary.ContainsKey(itemName))
        {
            Change(itemName, -1, 1);
        }
        else
        {
            Change(itemName, 0, -1);
        }
    }

    public void OnClearPool()
    {
        foreach (var (itemName, records) in recordsDictionary)
        {
            records.Add(new(itemName, 0, 0, WallClock.Now));
        }
    }

    public void WriteProfile()
    {
        var history = recordsDictionary.Values.SelectMany(records => records).OrderBy(record => record.Date).ToList();
        PoolRecordManager.WriteTable("pool_deep_profile", "date,itemName,activeCount,inactiveCount", history.Select(Line));
        // The suggested count is the highest sum of used and idle copies: 0+1, 1+0, 1+1 and 2+0
        // give 2.
        PoolRecordManager.WriteSummary(history
            .GroupBy(record => record.ItemName, record => record.ActiveCount + record.InactiveCount)
            .Select(totals => new PoolSetting.WarmUpInfo(totals.Key, totals.Max())));

        // Stays a FormattableString so that WriteTable can format it independently of the system's
        // culture.
        static FormattableString Line(Record record) =>
            $"{record.Date:hh:mm:ss},{record.ItemName},{record.ActiveCount},{record.InactiveCount}";
    }

    void Change(string itemName, int active, int inactive)
    {
        if (!recordsDictionary.TryGetValue(itemName, out var records))
        {
            recordsDictionary[itemName] = records = [];
        }

        // For a new list this is the default struct, so counting starts from zero.
        var last = records.LastOrDefault();
        records.Add(new(itemName, last.ActiveCount + active, last.InactiveCount + inactive, WallClock.Now));
    }

    readonly record struct Record(string ItemName, int ActiveCount, int InactiveCount, DateTime Date);
}
