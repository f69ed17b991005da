/*
 * Shows the popups for lives, rewards, gifts and videos, mostly one popup per sample. Show carries
 * the usual path: start the game at a fixed level, let an optional action change the state, open
 * the popup by name and run the clock for the given seconds. Samples that need a click or a later
 * moment call Show or another sample first and carry on from there. The videos and the syncing
 * screen are not opened by name, so they call SetStage themselves.
 */
using Tests;

namespace Look;

/// <summary>Lives, rewards and the video card.</summary>
static class RewardSamples
{
    [Sample("Video")]
    static void VideoPlaying(HeadlessHost host) => PlayVideo(host, 1.85);

    [Sample("Video.Over")]
    static void VideoOver(HeadlessHost host) => PlayVideo(host, 5.5);

    [Sample("HeartPopup")]
    static void SomeLives(HeadlessHost host) => Lives(host, 2);

    /// <summary>
    /// No lives, with a maximum raised by 3.
    /// </summary>
    [Sample("HeartPopup.None")]
    static void NoLives(HeadlessHost host) => Lives(host, 0, extraMax: 3);

    [Sample("HeartPopup.OneHasCome")]
    static void OneLifeHasCome(HeadlessHost host)
    {
        Lives(host, 0);
        // Time moves on by exactly one life's wait while the popup is open, so the new life
        // arrives before the eyes of the player.
        host.Clock.Advance(TimeSpan.FromMinutes(HeartSystem.GainMinutes));
        host.Run(1.5);
    }

    [Sample("HeartPopup.Full")]
    static void FullLives(HeadlessHost host) => Lives(host, 5);

    [Sample("HeartPopup.Infinite")]
    static void InfiniteLives(HeadlessHost host) => Show(host, "HeartPopup", before: () =>
    {
        // 48 * 60 is 2880 minutes, two whole days.
        HeartSystem.AddInfiniteMinutes(48 * 60);
        Wallet.Gain(ItemId.Coin, 888_788);
    });

    [Sample("HeartPostPopup")]
    static void Post(HeadlessHost host)
    {
        // The assignment sets two values at once, 2 lives and 7 in the post, before the popup
        // reads them.
        Show(host, "HeartPostPopup", before: () => (HeartSystem.CurrentCount, HeartPostOffice.PostCount) = (2, 7));
        host.Click("Get");
        host.Run(0.35);
    }

    [Sample("HeartPostPopup.Empty")]
    static void EmptyPost(HeadlessHost host) => Show(host, "HeartPostPopup");

    [Sample("RewardBoxPopup")]
    static void Box(HeadlessHost host) => Show(host, "RewardBoxPopup", EpisodeReward.GetRewardPopupParam(), 1.4);

    /// <summary>
    /// 0.62 seconds is shorter than the usual 0.9, which catches the box while it is still opening.
    /// </summary>
    [Sample("RewardBoxPopup.Opening")]
    static void BoxOpening(HeadlessHost host) =>
        Show(host, "RewardBoxPopup", new RewardBoxPopupHandler.Param { itemId = ItemId.Coin, count = 50 }, 0.62);

    [Sample("RewardBoxPopup.Claimed")]
    static void BoxClaimed(HeadlessHost host)
    {
        // 1440 minutes make one day.
        var box = new RewardBoxPopupHandler.Param { itemId = ItemId.InfiniteMinutes, count = 1440 };
        box.boxType = RewardBoxPopupHandler.BoxType.Purple;
        Show(host, "RewardBoxPopup", box);
        host.Click("Claim");
        host.Run(0.3);
    }

    [Sample("RewardItemPopup")]
    static void Item(HeadlessHost host) =>
        Show(host, "RewardItemPopup", new RewardItemPopupHandler.Param { itemId = ItemId.Firecracker, count = 1 }, 2);

    [Sample("MultipleRewardPopup")]
    static void Several(HeadlessHost host) =>
        Show(host, "MultipleRewardPopup", new MultipleRewardPopupHandler.Param { rewards = [("fire", 3), ("heart", 120)] });

    [Sample("MultipleRewardBoxPopup")]
    static void ShutBox(HeadlessHost host) => Show(host, "MultipleRewardBoxPopup", new MultipleRewardBoxPopupHandler.Param
    {
        rewards = [(ItemId.Coin, 10_000), ("heart", 30), (ItemId.SuperGuide, 100)],
    });

    [Sample("MultipleRewardBoxPopup.Open")]
    static void OpenBox(HeadlessHost host)
    {
        // Goes on from the shut box with the same rewards, so a change there changes this sample
        // too.
        ShutBox(host);
        host.Click("Claim");
        host.Run(1.7);
    }

    [Sample("Gift")]
    static void FromTheServer(HeadlessHost host)
    {
        SetStage(host);
        ControlCenter.Offer(
            new() { idx = "1", title = "A present!", desc = "For you", source = "shop", item = "bundle2", amount = "1" });
        // The offer needs time to appear before its button can be clicked.
        host.Run(0.5);
        host.Click("OK");
    }

    [Sample("RewardADFailPopup")]
    static void VideoFailed(HeadlessHost host) => Show(host, "RewardADFailPopup", "ErrVideoAD");

    [Sample("FreeBoosterPopup")]
    static void Booster(HeadlessHost host) => Show(host, "FreeBoosterPopup");

    [Sample("MetaRewardPopup")]
    static void Meta(HeadlessHost host)
    {
        // Unlike the state in a before action, this is set ahead of the start, so it has to
        // outlast StartAt.
        MetaReward.Instance.ProgressToday = 1;
        Show(host, "MetaRewardPopup");
    }

    [Sample("MetaRewardPopup.Paying")]
    static void MetaPaying(HeadlessHost host)
    {
        Meta(host);
        host.Click("Watch");
        // Watch brings up the video card, and closing it leads back to the popup, where the 0.7
        // seconds show the payment under way.
        host.Click(VideoCard.CloseName);
        host.Run(0.7);
    }

    [Sample("TutorialRewardPopup")]
    static void Tutorial(HeadlessHost host) => Show(host, "TutorialRewardPopup", ItemStoreInfoList.Instance[ItemId.Firecracker]);

    [Sample("UpdatePopup")]
    static void Update(HeadlessHost host) => Show(host, "UpdatePopup");

    [Sample("WaitPopup")]
    static void Disconnect(HeadlessHost host) => Show(host, "WaitPopup");

    [Sample("DataSyncLoadingHandler")]
    static void Syncing(HeadlessHost host)
    {
        SetStage(host);
        DataSyncLoadingHandler.Show();
        host.Run(0.5);
    }

    /// <summary>
    /// The callback ignores the outcome, because only the card itself is of interest. The seconds
    /// alone tell a running video from one that is over.
    /// </summary>
    static void PlayVideo(HeadlessHost host, double seconds)
    {
        SetStage(host);
        RewardVideoAd.ShowVideo("store", _ => { });
        host.Run(seconds);
    }

    /// <summary>
    /// Init gets a function for the extra maximum, not a number. The count is set after it, so that
    /// Init can't replace it.
    /// </summary>
    static void Lives(HeadlessHost host, int count, int extraMax = 0) => Show(host, "HeartPopup", before: () =>
    {
        HeartSystem.Init(() => extraMax);
        HeartSystem.CurrentCount = count;
    });

    /// <summary>
    /// The action runs between the start and the opening: after StartAt, so the start can't undo
    /// it, and before ShowPopup, so the popup sees it.
    /// </summary>
    static void Show(HeadlessHost host, string popup, object? param = null, double seconds = 0.9, Action? before = null)
    {
        SetStage(host);
        before?.Invoke();
        Scene.ShowPopup(popup, param);
        host.Run(seconds);
    }

    static void SetStage(HeadlessHost host) => host.StartAt(nextLevel: 23);
}
