/*
 * Puts the map's overlay, its badges and the small popups into chosen states so that each can be
 * looked at. Every sample passes through Offers, which enters the map and sets coins, lives and
 * seen flags; those that need a popup go on through Open. State lives in static game classes, so a
 * sample sets it first and then clicks, arranges or opens whatever reads it. The last run of the
 * host's clock decides which moment of an animation is left on screen.
 */
using System.Globalization;
using Tests;

namespace Look;

/// <summary>What lies over the map: its controls, the settings and the small notices.</summary>
static class OverlaySamples
{
    [Sample("SettingOverlay")]
    static void Offers(HeadlessHost host)
    {
        MapSamples.Enter(host, 34);
        Scene.CloseAllPopups();
        BeginnerBundle.Instance.HadSeenPopup = MetaReward.Instance.HadSeenPopup = true;
        Wallet.Gain(ItemId.Coin, 1150);
        HeartSystem.CurrentCount = 3;
        HeartPostOffice.Add(2);
        // Coins, lives and post changed after the map was entered, so the badges are arranged
        // again before the host runs on.
        SettingOverlayHandler.Instance!.ArrangeBadges();
        host.Run(1);
    }

    [Sample("SettingOverlay.Menu")]
    static void Menu(HeadlessHost host)
    {
        Offers(host);
        host.Click("Menu");
        host.Click("Effects");
        host.Run(0.4);
    }

    [Sample("SettingOverlay.MenuLongest")]
    static void WholeMenu(HeadlessHost host)
    {
        // Comes before Menu, which opens the menu and runs on for only 0.4 seconds.
        HiddenButtons.Show();
        Menu(host);
    }

    /// <summary>More badges than any player has at once, whatever their events say, one of them in its earn animation.</summary>
    [Sample("SettingOverlay.Badges")]
    static void Badges(HeadlessHost host)
    {
        Offers(host);
        DailyQuestEvent.MissionCount = int.MaxValue;
        PiggyBank.SavedCoinCount = 120;
        // The clock has to move before Refresh, so that the pass is refreshed on the winter day.
        host.Clock.Now = Seasons.Winter;
        SeasonPass.Refresh();

        // The new day has the overlay lay its badges out once more.
        host.Step(2);
        var overlay = SettingOverlayHandler.Instance!;
        // Has to follow the two steps above, or the overlay's own layout would replace this one.
        // Due makes each remaining badge report itself enabled.
        World.Find<BadgeColumns>()!.Arrange(
            overlay.Badges.Where(badge => badge is not (BlackFridayBadge or BeginnerBadge)).Select(badge => new Due(badge)));

        // Those whose event is over would have the true badges laid out again.
        overlay.Object.GetAll<EventTimer>().ToList().ForEach(timer => timer.Enabled = false);
        // Only empty captions are filled; a badge that already shows a text keeps it.
        foreach (var caption in overlay.Object.GetAll<BadgeFace>().Select(face => face.Caption).Where(label => label.Text == ""))
        {
            caption.Text = "23:59:59";
        }

        // The reserved count is set before the animation starts and the progress after it, and 0.7
        // seconds later the badge is still on its way.
        SeasonPass.ReservedCount = 12;
        overlay.seasonPassBadge.ShowAnimation(null);
        overlay.seasonPassBadge.progress.Percent = 0.4f;
        host.Run(0.7);
    }

    [Sample("SettingOverlay.PiggyFull")]
    static void FullPiggyBank(HeadlessHost host)
    {
        Offers(host);
        PiggyBank.SavedCoinCount = PiggyBank.MaxCoinCount;
        Wallet.Gain(ItemId.Coin, 1_000_000);
        HeartPostOffice.Add(99);
        HeartSystem.AddInfiniteMinutes(150);
        // Narrows the columns to the piggy bank alone, wrapped in Due so that it counts as enabled
        // whatever its own rule says.
        World.Find<BadgeColumns>()!.Arrange(SettingOverlayHandler.Instance!.Badges
            .Where(badge => badge is PiggyBankBadge).Select(badge => new Due(badge)));
        host.Run(0.7);
    }

    [Sample("TopItemInfoOverlay")]
    static void ItemCounters(HeadlessHost host)
    {
        Open(host, RatePopupHandler.Name);
        string[] itemIds = [ItemId.Coin, ItemId.Fire, TopItemInfoOverlay.Heart];
        Scene.ShowOverlay(TopItemInfoOverlay.Name, new TopItemInfoOverlay.Param { itemIds = itemIds });
        host.Step();
    }

    [Sample("SettingPopup")]
    static void Settings(HeadlessHost host) => Open(host, SettingPopupHandler.Name);

    [Sample("SettingPopup.Longest")]
    static void AllSettings(HeadlessHost host)
    {
        // Set before the map is built, so numbers formatted by culture take German separators, as
        // in 1.150 for 1150.
        CultureInfo.CurrentCulture = new("de-DE");
        Offers(host);
        HiddenButtons.Show();
        // The id must be there before the popup opens and CopyId is clicked.
        AurikHelper.Info = new() { userId = "5f3c9a71-20be-4c8d-9a10-77e2d4b6c0aa" };
        host.Click("Settings");
        host.Click("Music");
        host.Click("CopyId");
        host.Run(0.5);
    }

    [Sample("StoreUpdatePopup")]
    static void Update(HeadlessHost host) => Open(host, StoreUpdatePopupHandler.Name, "\nForty new levels are waiting.");

    [Sample("RatePopup")]
    static void Rate(HeadlessHost host) => Open(host, RatePopupHandler.Name);

    [Sample("SorryPopup")]
    static void Sorry(HeadlessHost host) => Open(host, SorryPopupHandler.Name);

    /// <summary>
    /// The doubled backslash puts a backslash and an n into the message, two characters and not a
    /// line break, unlike the real line break that Update passes.
    /// </summary>
    [Sample("SmallMessagePopup")]
    static void Message(HeadlessHost host) => Open(host, SmallMessagePopupHandler.Name, new SmallMessagePopupHandler.Param
    {
        facePosition = SmallMessagePopupHandler.FacePosition.Right,
        faceIcon = "wolf-laugh",
        message = "You will never find the presents!\\nI have hidden every one of them, deep in the snow.",
    });

    /// <summary>
    /// Enters the map afresh, so anything Offers sets, such as 3 lives, overrides what a caller set
    /// before.
    /// </summary>
    static void Open(HeadlessHost host, string popup, object? param = null)
    {
        Offers(host);
        Scene.ShowPopup(popup, param);
        host.Run(1.2);
    }

    /// <summary>
    /// Passes everything on to the wrapped badge except GetEnabled, so position, priority and scene
    /// object stay those of the real one.
    /// </summary>
    sealed class Due(IBadge badge) : IBadge
    {
        public bool GetEnabled() => true;

        public BadgePosition GetPosition() => badge.GetPosition();

        public int GetPriority() => badge.GetPriority();

        public void Refresh() => badge.Refresh();

        public SceneObject GetSceneObject() => badge.GetSceneObject();
    }
}
