/*
 * Checks how reminders get, keep and free their numbered slots, through the calls that reach the
 * notification plugin, the pending notifications and the stored preferences.
 */
namespace Tests;

public class AlarmTests
{
    [Fact]
    public void AKeyHoldsOneSlotAndFreeSlotsAreUsedAgain() => Fresh.Run(_ =>
    {
        // The Thai calendar would write 2027 as 2570, so the date expected below also shows that
        // the culture stays out of it.
        Boot.UseCulture("th-TH");
        var plugin = new Phone().Notifications;
        Array.ForEach(["a", "b", "c"], key => Alarm.Register(key, "title", "text", 1));
        Alarm.Unregister("b");
        Alarm.Register("c", "title", "text", WallClock.Now.AddDays(1));
        Alarm.Register("a", "past", "text", WallClock.Now.AddSeconds(-1));

        // Slot 1 is freed by "b", then 2 by "c", which moves into 1. The past time for "a" neither
        // cancels slot 0 nor registers anything.
        Assert.Equal(["1", "2"], plugin.To("unregistNotification"));
        Assert.Equal("text,title,03/11/2027 12:00:00,True,1,False,,", plugin.To("registNotification")[^1]);
        Assert.Equal(2, Alarm.AlarmCount);
    });

    [Fact]
    public void RemindersOfAnEarlierRunCanBeCancelled()
    {
        using var folder = new TempFolder();
        // Both runs share the folder, so the second knows the reminder only from what was stored.
        Fresh.Run(_ => Alarm.Register("a", "title", "text", 1), folder.Path);
        Fresh.Run(_ =>
        {
            Assert.Equal("""[{"key":"ZN_ALARM_a","index":0,"title":"title","msg":"text"}]""", Preferences.GetString("Alarm"));
            Assert.Single(DesktopNotifications.Instance.Pending);
            Alarm.AllUnregister();
            Assert.Empty(DesktopNotifications.Instance.Pending);
            Assert.Equal(("[]", false), (Preferences.GetString("Alarm"), Preferences.HasKey("ZN_ALARM_a")));
        }, folder.Path);
    }

    [Fact]
    public void AnUnreadableListStartsEmptyAndItsLeftoverKeysCancelNobodyElse() => Fresh.Run(host =>
    {
        Preferences.SetString("Alarm", "[{broken");
        // The leftover key names slot 0, which "new" takes in the empty list, so cancelling "old"
        // must not remove it.
        Preferences.SetInt("ZN_ALARM_old", 0);
        Alarm.Register("new", "title", "text", 1);
        Alarm.Unregister("old");

        Assert.Contains("\"Alarm\"", Assert.Single(host.Complaints()));
        Assert.Single(DesktopNotifications.Instance.Pending);
    });
}
