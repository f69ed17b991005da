/*
 * Checks which desktop reminders are pending, for what time and with what text, after the state
 * behind them changes. The tests prepare lives, daily gifts, quests or a season, trigger
 * registration directly, by a change of state or by taking the focus from the window, and read the
 * result through Pending. Most first wait for Director.IsInitialized, so that what the start
 * registers does not mix with what they check.
 */
namespace Tests;

public class ReminderTests
{
    /// <summary>
    /// Read anew at each use, in order of index. The fixed layout is relied on by the slices: [..5]
    /// is the date, [6..11] the time and [..11] both.
    /// </summary>
    static IEnumerable<string> Pending => DesktopNotifications.Instance.Pending
        .OrderBy(reminder => reminder.Index)
        .Select(reminder => $"{reminder.Time:MM-dd HH:mm} {reminder.Message}");

    /// <summary>
    /// The cases share one game and run in order. Pending is counted over all kinds, so a new
    /// registration must replace its predecessor, and the null case that ends each group must leave
    /// the list empty for the next. The day starts at noon: with two lives, three are missing, 90
    /// minutes, hence 13:30.
    /// </summary>
    [Fact]
    public void EachReminderHasItsTimeAndText() => Fresh.Run(host =>
    {
        host.StartAt(53);
        (Action Prepare, Action Register, string? Expected)[] cases =
        [
            (() => HeartSystem.CurrentCount = 4, HeartNotification.Register, "03-10 12:30 Your lives are full!"),
            (() => HeartSystem.CurrentCount = 2, HeartNotification.Register, "03-10 13:30 Your lives are full!"),
            (() => HeartSystem.AddInfiniteMinutes(5), HeartNotification.Register, null),
            (DailyReward.ResetAndStart, QuibBloomAlarm.RegisterAlarm, "03-11 18:00 Get daily reward and pop more"),
            (() => Days.TookGift(2, 0), QuibBloomAlarm.RegisterAlarm, "Only 5 days left!"),
            (() => Days.TookGift(6, 0), QuibBloomAlarm.RegisterAlarm, "It ends today!"),
            (() => Days.TookGift(7, 1), QuibBloomAlarm.RegisterAlarm, null),
            (Days.OpenAll, DailyQuestNotification.Register, "03-10 20:00 You still have a chance"),
            (() => { }, () => DailyQuestEvent.RenewMissionCount(new() { gain = [(DailyQuestEvent.Mission.Carrot, 99)] }), null),
        ];
        host.Until(() => Director.IsInitialized);
        // Removes what the start has registered, which would spoil the counts.
        Alarm.AllUnregister();
        foreach (var (prepare, register, expected) in cases)
        {
            prepare();
            register();
            Assert.Equal(expected == null ? 0 : 1, Pending.Count());
            // Holds trivially for an empty list, so the null expectation is not used there.
            Assert.All(Pending, line => Assert.Contains(expected!, line));
        }
    });

    /// <summary>
    /// The reminder is registered before today's gift is taken and not again by the test, so
    /// TakeToday has to renew it. One gift taken yesterday and one today leave 7 - 2 = 5 days; five
    /// and one leave the last; six and one leave none.
    /// </summary>
    [Fact]
    public void TheCalendarsReminderKnowsTodaysGift() => Fresh.Run(host =>
    {
        host.StartAt(5);
        host.Until(() => Director.IsInitialized);
        foreach (var (taken, reminder) in new[] { (1, "Only 5 days left!"), (5, "It ends today!"), (6, "none") })
        {
            Days.TookGift(taken, daysAgo: 1);
            QuibBloomAlarm.RegisterAlarm();
            DailyReward.TakeToday();
            Assert.EndsWith(reminder, Pending.SingleOrDefault(line => line.Contains("daily reward")) ?? "none");
        }
    });

    /// <summary>
    /// Only the count is set here, so the change itself must move the reminder. From noon, five
    /// missing lives take 150 minutes, hence 14:30, and full lives have no reminder.
    /// </summary>
    [Fact]
    public void TheLivesReminderFollowsEachLife() => Fresh.Run(host =>
    {
        host.StartAt(53);
        host.Until(() => Director.IsInitialized);
        host.Run(1);
        foreach (var (lives, due) in new[] { (5, null), (4, "12:30"), (0, "14:30"), (1, "14:00"), (5, null) })
        {
            HeartSystem.CurrentCount = lives;
            var line = Pending.SingleOrDefault(reminder => reminder.Contains("lives are full"));
            Assert.Equal((lives, due), (lives, line?[6..11]));
        }
    });

    /// <summary>
    /// The life that fills the count also cancels the reminder that was due at that moment. The
    /// unfocused window must still tell of it, exactly once a round.
    /// </summary>
    [Fact]
    public void FullLivesAreAlwaysToldThoughTheyCancelTheirReminder() => Fresh.Run(host =>
    {
        host.StartAt(53);
        host.Until(() => Director.IsInitialized);
        var told = 0;
        ApplicationUtil.Runtime = ApplicationUtil.RuntimeSystem.Linux;
        DesktopShell.Starting += (_, arguments) => told += arguments[^1].Contains("lives are full") ? 1 : 0;
        host.SetFocused(false);
        for (var time = 1; time <= 8; time++)
        {
            HeartSystem.CurrentCount = HeartSystem.MaxCount - 1;
            // Stops two seconds short, so that the life arrives while frames run and not within
            // the jump.
            host.Clock.Advance(TimeSpan.FromMinutes(HeartSystem.GainMinutes) - TimeSpan.FromSeconds(2));
            // The growing fraction makes the eight rounds begin at different parts of a second: 0,
            // 1/8, 3/8, 6/8, 2/8, 7/8, 5/8 and 4/8. The notice must not depend on where in a
            // second the life falls due.
            host.Run(4 + time / 8.0);
            Assert.Equal((time, HeartSystem.MaxCount), (told, HeartSystem.CurrentCount));
        }
    });

    /// <summary>
    /// Losing the focus registers the reminders again. On the 10th that gives the game's on the
    /// 12th and 15th and the quest's on the same evening, with the quest last by index. Coming back
    /// a day later must move all three on by one day.
    /// </summary>
    [Fact]
    public void AWindowThatStaysOpenRemindsOfEachDaysQuestAndOfTheGameOnlyAfterTwoDaysWithoutIt() => Fresh.Run(host =>
    {
        Days.OpenAll();
        host.StartAt(53);
        host.Until(() => Director.IsInitialized);
        for (var day = 10; day < 14; day++)
        {
            host.SetFocused(false);
            var days = Pending.Where(line => line.Contains(" 20:00 You still") || line.Contains(" 19:00 "))
                .Select(line => line[..5]);
            Assert.Equal([$"03-{day + 2}", $"03-{day + 5}", $"03-{day}"], days);
            host.Clock.Advance(TimeSpan.FromDays(1));
            host.SetFocused(true);
        }
    });

    [Fact]
    public void AWindowThatStaysOpenRemindsOnlyOfWhatASeasonStillHas() => Fresh.Run(host =>
    {
        host.StartInSeason(Seasons.Winter, 65);
        host.Until(() => Director.IsInitialized);
        bool[] Reminded() => [Pending.Any(line => line.Contains("hats on")), Pending.Any(line => line.StartsWith("12-30 18:00"))];
        host.SetFocused(false);
        Assert.Equal([true, true], Reminded());
        host.SetFocused(true);
        // Finishing the season's missions and its challenge leaves nothing to remind of, which
        // shows once the window loses the focus again.
        SeasonPass.RenewMissionCount(10_000);
        Seasons.ClearChallenge(SeasonChallenge.LevelCount);
        host.SetFocused(false);
        Assert.Equal([false, false], Reminded());
    });

    /// <summary>
    /// Three reminders move on by the two days. The one for 03-11 does not move, as it would then
    /// be due on 03-13; it is past and left out, and its saved key goes too.
    /// </summary>
    [Fact]
    public void ComeBackRemindersMoveWithTheDayAndPastOnesAreLeftOut() => Fresh.Run(host =>
    {
        Notification.RegisterAll();
        Assert.Equal(["03-11 12:00", "03-12 19:00", "03-15 19:00", "03-24 12:00"], Pending.Select(line => line[..11]));
        host.Clock.Now = host.Clock.Now.AddDays(2);
        Notification.RegisterAll();
        Assert.Equal(["03-14 19:00", "03-17 19:00", "03-26 12:00"], Pending.Select(line => line[..11]));
        Assert.False(Preferences.HasKey("ZN_ALARM_QuibBloomNoti_0"));
        Assert.True(Preferences.HasKey("ZN_ALARM_QuibBloomNoti_1"));
    });

    [Fact]
    public void TheSwitchCancelsAllAndBringsAllBackInOrderEvenOnAWeakDevice() => Fresh.Run(host =>
    {
        // The season must be on before the game starts, so that its reminders take part.
        host.Clock.Now = Seasons.Winter;
        Days.OpenAll();
        host.StartAt(1);
        host.Until(() => Director.IsInitialized);
        LevelTool.SetClearedUntil(LevelTool.AllLevels[69]);
        // Memory is marked low only after the start, and both switches happen under it.
        Director.isMemoryLow = true;
        HeartSystem.CurrentCount = 1;
        Director.SwitchNotices();
        Assert.Empty(Pending);

        // An old save's week is over while the new calendar has not begun: the one state that has both reminders.
        DailyReward.LastGotDay = -1;
        Preferences.SetString("REWARD_6", "REWARD");
        Director.SwitchNotices();
        // Reads the saved list instead of Pending, since its keys tell the kinds. The first eight
        // characters after the prefix are enough to tell them apart, and Distinct keeps the order
        // of first appearance.
        var kinds = PreferenceUtil.GetObject<List<Alarm.Entry>>("Alarm")!.OrderBy(entry => entry.index)
            .Select(entry => entry.key[Alarm.PREFIX.Length..][..8]).Distinct();
        Assert.Equal(["SevenDai", "QuibBloo", "HeartNot", "DailyQue", "SeasonPa", "SeasonCh"], kinds);
    });
}
