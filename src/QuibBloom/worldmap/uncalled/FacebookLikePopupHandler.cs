/*
 * Offers 40 coins for a visit to the game's social page and records how the player answered.
 * Visiting opens the page, pays, logs and sets one flag in PromptAnswers; declining logs and sets
 * another. The close button and escape only close, so they leave both flags as they were.
 */
namespace QuibBloom;

/// <summary>Invites the player to the game's page on the social network, and pays for the visit.</summary>
[Template(Name)]
public sealed class FacebookLikePopupHandler : Popup
{
    public const string Name = "FacebookLikePopup";

    /// <summary>
    /// The payout, the inventory log and the text of the note all take the amount from here, which
    /// keeps the promise and the payment equal.
    /// </summary>
    const int RewardCoins = 40;

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
    }

    public void OnClickOpenLike()
    {
        Platform.SetRecoverPoint("QuibBloomLike");
        NativeInterface.OpenURL(SocialPageSetting.Instance.address);
        // The coins follow the tap at once; the code does not wait for the player to come back
        // from the page.
        Payout.Pay(ItemId.Coin, RewardCoins, "facebookLike");
        BrimwellLogger.InventoryLog(BrimwellStatus.EARN, "facebooklike", ItemId.Coin, RewardCoins);
        AnalyticsHelper.LogEvent("FacebookLike", "true", "");
        PromptAnswers.Record(answers => answers.isOpendFacebookLike = true);
        Close();
    }

    public void OnClickNoThanks()
    {
        AnalyticsHelper.LogEvent("FacebookLike", "false", "");
        PromptAnswers.Record(answers => answers.isClosedFacebookLike = true);
        Close();
    }

    public void OnClickClose() => Close();

    public override void OnEscape() => Close();

    protected override void Build() =>
        Object.Add(new QuibNote("Visit us!", "quib-wave", $"See the quibs' page\nand get {RewardCoins} coins.", OnClickClose)
        {
            Children = { new Sprite("store-coins-2") { Position = new(2, 0.8f), Width = 2.1f } },
            Buttons =
            {
                new TextButton("No thanks", ButtonColor.Blue, 3.5f) { Clicked = OnClickNoThanks },
                new TextButton("Visit", ButtonColor.Orange, 3.5f) { Icon = "icon-like", Clicked = OnClickOpenLike },
            },
        });
}

/// <summary>Where the game's page on the social network is.</summary>
public sealed class SocialPageSetting : SingletonScriptableBase<SocialPageSetting>
{
    public string address = "";
}
