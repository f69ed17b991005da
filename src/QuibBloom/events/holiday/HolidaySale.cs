namespace QuibBloom;

/// <summary>What the dated offers have in common: a window, both ends included, for players who have come some way.</summary>
static class HolidaySale
{
    const int UnlockLevel = 21;

    public static bool IsOn(DateTime start, DateTime end) =>
        DeviceTimeController.Instance.Now.IsIn(start, end) && LevelTool.HasCleared(UnlockLevel);
}
