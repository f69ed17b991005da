using static System.FormattableString;

namespace QuibBloom;

// For the cheat page. The handlers do nothing without the developer flag.
public sealed partial class DailySpinPopupHandler
{
    /// <summary>The popup's one handler, whether it is open or not.</summary>
    public static DailySpinPopupHandler Instance => ScreenCache.Get(Name, "popup")!.Get<DailySpinPopupHandler>()!;

    /// <summary>The last episode that is unlocked.</summary>
    public static Data.Package? GetPlayedPackage() =>
        Array.FindLast(DataContainer<Data.Root>.Data.packages, pack => !pack.record.locked);

    public void OnClickReset()
    {
        if (Profile.IsEnableCheat)
        {
            SetItem();
        }
    }

    /// <summary>Lets only that slot win, until a table is loaded again.</summary>
    public void OnClickSelectItem(int index)
    {
        if (Profile.IsEnableCheat)
        {
            odds.KeepOnly(index);
        }
    }

    public void OnClickPrintItems()
    {
        if (Profile.IsEnableCheat)
        {
            var items = odds.Slots.Select((slot, index) => $"아이템{index} : [{slot.itemId}]");
            ColoredDebugger.Log("<color=cyan>" + string.Join(", ", items));
        }
    }

    public void CalculateDailySpin(int tryCount)
    {
        if (Profile.IsEnableCheat)
        {
            SetItem();
            ColoredDebugger.Log("### NORMAL ###\n" + Simulate(tryCount));
            SetBonusSpinUI();
            ColoredDebugger.Log("### PREMIUM ###\n" + Simulate(tryCount));
        }
    }

    string Simulate(int tryCount)
    {
        var draws = Enumerable.Range(0, Math.Max(tryCount, 0)).CountBy(draw => odds.GetRandomElement(out _));
        return string.Join('\n', draws.OrderBy(drawn => drawn.Key).Select(drawn =>
        {
            var (index, times) = drawn;
            var slot = odds.Slots[index];
            return Invariant($"index {index}, {slot.itemId}x{slot.itemCount} >> {times}({100f * times / tryCount:##.##}%)");
        }));
    }
}
