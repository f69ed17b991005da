namespace QuibBloom;

/// <summary>Spreads a feature's arrival over some days, each device keeping its place. A new device has it at once.</summary>
public static class IncrementalUpdate
{
    static bool IsNewDevice => !PlatformContext.IsReady || PlatformContext.Instance.installed.Date == WallClock.UtcNow.Date;

    /// <param name="id">The preference that keeps the feature's first day.</param>
    /// <param name="days">Counted from the first call.</param>
    public static bool IsActive(string id, int days)
    {
        if (!PreferenceUtil.TryGetDateTime(id, out var from))
        {
            from = WallClock.Now.AddDays(IsNewDevice ? 0 : GetSeedIdx(days));
            PreferenceUtil.SetDateTime(id, from);
        }

        return from.Date <= WallClock.Now.Date;
    }

    public static int GetSeedIdx(int days) => ZNTool.GetUniqueIndex(days);
}
