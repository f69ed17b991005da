/*
 * Handlers for the buttons that act on the level, the player's progress and the offers. Those for
 * the level reach the play scene through playScene and leave it alone when there is none. The
 * others write to the wallet, the offers or the stored records, and some then call ArrangeBadges
 * so that the map shows the change.
 */
namespace QuibBloom;

// The level being played, the player's progress, and the offers.
public sealed partial class CheatPage
{
    static readonly string[] Boosters = [ItemId.SuperGuide, ItemId.Fire, ItemId.Firecracker, ItemId.Rainbow, ItemId.Lightning];

    /// <summary>
    /// Takes away no more than leaves one move: with 3 left, -5 becomes -2. A positive count passes
    /// unchanged while moves remain.
    /// </summary>
    static void OnAddMove(int count) => playScene?.puzzleCtrl.AddMove(Math.Max(count, 1 - playScene.puzzleCtrl.Round.MovesLeft));

    static void OnClickAddAllItem(int count) => Array.ForEach(Boosters, booster => Payout.Pay(booster, count));

    static void OnClickAllItemActivate()
    {
        // Only boosters that have run out are topped up, so existing stocks keep their count.
        foreach (var booster in Boosters.Where(booster => Wallet.GetItemCount(booster) == 0))
        {
            Payout.Pay(booster, 1);
        }

        playScene?.SetItems(all: true);
    }

    static void OnClickInitCleared()
    {
        LevelTool.InitClearState();
        Scene.ChangeTo(WorldSceneHandler.SceneName, new WorldSceneHandler.Param { isMove = true, levelIndex = 0 });
    }

    static void OnClickInitFreeBooster()
    {
        FreeBooster.Instance.NoThanksCountToday = 0;
        FreeBooster.Instance.FailCountInStreak = 1;
    }

    static void OnClickInitMetaReward()
    {
        MetaReward.Instance.HadSeenPopup = true;
        MetaReward.Instance.ProgressToday = 0;
        MetaReward.Instance.Got = false;
        ArrangeBadges();
    }

    static void OnClickInitBeginner()
    {
        BeginnerBundle.Instance.HadSeenPopup = true;
        TakeAway(BeginnerBundle.Id);
        ArrangeBadges();
    }

    static void OnClickInitRate()
    {
        var tutorials = DataContainer<Data.Root>.Data.tutorialdata;
        Review.HasShowToday = tutorials.record.isOpendReview = tutorials.record.isOpendReviewMail = false;
        tutorials.SaveContext();
        // Deleting the keys does not save the preferences here; Bind does so once the handler
        // returns.
        Preferences.DeleteKey(Review.LastShowTimeKey);
        Preferences.DeleteKey(Review.ShowCountKey);
    }

    static void TakeAway(string itemId)
    {
        // Takes one item at most, and leaves the wallet alone when there is none to use.
        if (Wallet.GetItemCount(itemId) > 0)
        {
            Wallet.Use(itemId, 1);
            Wallet.Save();
        }
    }

    void OnClickClear(int starCount)
    {
        playScene?.OnClickClear(starCount);
        Close();
    }

    void OnClickFail()
    {
        playScene?.OnClickFail();
        Close();
    }

    void OnClickContinueCheat()
    {
        playScene?.SetContinueCheat();
        Close();
    }

    void OnClickOpenPopup(string popupName)
    {
        Close();
        Scene.ShowPopup(popupName + "Popup", null, _ => ArrangeBadges());
    }

    void OnClickSpecialBundlePopup() => OpenBundle(SpecialBundle.Id);

    void OnClickLimitedBundlePopup() => OpenBundle(LimitedBundle.Id);

    void OpenBundle(string shopItemId)
    {
        Close();
        Scene.ShowPopup(BundlePopupHandler.Name, BundlePopupInfoList.Instance[shopItemId]);
    }
}
