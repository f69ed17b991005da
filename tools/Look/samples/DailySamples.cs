/*
 * Samples go through Show, which starts the game at level 53, applies the sample's own change to
 * the state and only then opens the popup. Samples that need more than the opened popup carry on
 * with clicks, using Until to wait for a condition and Run to let a fixed time pass. Wheel results
 * go through Win, which sets the odds first, and feedings of the pig go through Feed.
 */
using Tests;

namespace Look;

/// <summary>The calendar, the quest, the wheel and the piggy bank.</summary>
static class DailySamples
{
    [Sample("DailyPopup")]
    static void Calendar(HeadlessHost host) => Show(host, DailyPopupHandler.Name, () => Days.TookGift(3, daysAgo: 1));

    [Sample("DailyPopup.Missed")]
    static void Missed(HeadlessHost host) => Show(host, DailyPopupHandler.Name, () => Days.TookGift(4, daysAgo: 2));

    [Sample("DailyPopup.Stamped")]
    static void Stamped(HeadlessHost host)
    {
        Show(host, DailyPopupHandler.Name, () => Days.TookGift(6, daysAgo: 1));
        host.Click("Claim");
        host.Until(() => !Scene.IsPopupOpen(RewardBoxPopupHandler.Name));
        host.Run(1.2);
    }

    [Sample("DailyQuestPopup")]
    static void Quest(HeadlessHost host) => Show(host, DailyQuestPopupHandler.Name, () => DailyQuestEvent.MissionCount = 7);

    [Sample("DailyQuestPopup.Achieved")]
    static void Achieved(HeadlessHost host) => Show(host, DailyQuestPopupHandler.Name, () =>
    {
        host.Clock.Now = host.Clock.Now.AddDays(5);
        // The largest int meets the quest's count whatever number that day's quest asks for.
        DailyQuestEvent.MissionCount = int.MaxValue;
    });

    [Sample("DailyQuestTutorialPopup")]
    static void QuestTutorial(HeadlessHost host) => Show(host, DailyQuestTutorialPopupHandler.Name);

    [Sample("DailyQuestClearPopup")]
    static void QuestClear(HeadlessHost host) => Show(host, DailyQuestClearPopupHandler.Name);

    [Sample("DailySpinPopup")]
    static void Wheel(HeadlessHost host) => Show(host, DailySpinPopupHandler.Name);

    [Sample("DailySpinPopup.Won")]
    static void Won(HeadlessHost host) => Win(host, slot: 5);

    [Sample("DailySpinPopup.Jackpot")]
    static void Jackpot(HeadlessHost host) => Win(host, slot: 3);

    [Sample("DailySpinPopup.Bonus")]
    static void Bonus(HeadlessHost host)
    {
        Win(host, slot: 0);
        // Win returns only when Claim can be tapped, so no further wait is needed before this
        // click.
        host.Click("Claim");
        host.Run(2.6);
    }

    [Sample("SpinOpenedPopup")]
    static void WheelOpened(HeadlessHost host) => Show(host, SpinOpenedPopupHandler.Name);

    [Sample("SpinWaitPopup")]
    static void Leaving(HeadlessHost host) => Show(host, SpinWaitPopupHandler.Name);

    [Sample("PiggyBankPopup")]
    static void Pig(HeadlessHost host) => Show(host, PiggyBankPopupHandler.Name, () => Days.Saved(250));

    [Sample("PiggyBankPopup.New")]
    static void NewPig(HeadlessHost host) => Show(host, PiggyBankPopupHandler.Name, () => PiggyBank.HasSeenTutorial = false);

    [Sample("PiggyBankPopup.Hungry")]
    static void HungryPig(HeadlessHost host) => Show(host, PiggyBankPopupHandler.Name, () => Days.Saved(60));

    /// <summary>
    /// Writes the count directly, while PigForVideo passes the same 400 through Days.Saved.
    /// </summary>
    [Sample("PiggyBankPopup.Full")]
    static void FullPig(HeadlessHost host) => Show(host, PiggyBankPopupHandler.Name, () => PiggyBank.SavedCoinCount = 400);

    [Sample("PiggyBankPopup.Video")]
    static void PigForVideo(HeadlessHost host) => Show(host, PiggyBankPopupHandler.Name, () => Days.Saved(400));

    [Sample("PiggyBankPopup.Burst")]
    static void BurstPig(HeadlessHost host)
    {
        Pig(host);
        host.Click("Open for");
        host.Until(() => SystemDialog.IsAnyOpen);
        host.Click("Buy");
        // The purchase counts as finished when the bank has been emptied; the 250 coins that Pig
        // put in make this a real change to wait for.
        host.Until(() => PiggyBank.SavedCoinCount == 0);
        host.Run(1.1);
    }

    [Sample("PiggyBankClearPopup")]
    static void Feeding(HeadlessHost host) => Feed(host, saved: 120, stars: 3);

    [Sample("PiggyBankClearPopup.Full")]
    static void FeedingInVain(HeadlessHost host)
    {
        Feed(host, saved: 400, stars: 2);
        host.Run(0.8);
    }

    /// <summary>
    /// The bank and coinsBefore get the same number, so the popup's starting count agrees with the
    /// state. The gain is five coins a star: 3 stars on 120 saved coins add 15.
    /// </summary>
    static void Feed(HeadlessHost host, int saved, int stars) => Show(
        host, PiggyBankClearPopupHandler.Name, () => Days.Saved(saved),
        new PiggyBankClearPopupHandler.Param { starCount = stars, coinsBefore = saved, gain = 5 * stars });

    static void Win(HeadlessHost host, int slot)
    {
        foreach (var (index, info) in DailySpinInfoList.Instance.NormalSpinRate.Infos.Index())
        {
            // Leaves the wanted slot as the only one with any probability: for slot 5, index 5
            // gets 1 and the others 0. This has to happen before Stop is clicked.
            info!.probability = index == slot ? 1 : 0;
        }

        Wheel(host);
        host.Click("Stop");
        host.Until(() => Screen.Tappable("Claim") != null);
        host.Run(0.4);
    }

    static void Show(HeadlessHost host, string popup, Action? before = null, object? param = null)
    {
        Days.OpenAll();
        host.StartAt(nextLevel: 53);
        // Runs on the started game but ahead of ShowPopup, so the popup finds the changed state
        // when it opens. Without an action the popup shows the state as StartAt left it.
        before?.Invoke();
        Scene.ShowPopup(popup, param);
        host.Run(0.9);
    }
}
