/*
 * Pays an install 400 coins once and rolls up to six episodes back, first on the device and then
 * in the cloud. A tap on OK pays, sets TakenKey and runs RollBackData; when the coins have landed,
 * OnLanded refreshes the counter and closes a second later. TakenKey and UploadedKey are separate
 * marks: an install with the first but not the second still owes the upload, which IsNeedSyncReset
 * reports.
 */
namespace QuibBloom;

/// <summary>An apology in coins, once for each install, to players who must play six episodes again.</summary>
[Template(Name)]
public sealed class SorryPopupHandler : Popup
{
    public const string Name = "SorryPopup";
    /// <summary>
    /// Both keys are stored on the device. Under another name, an install that has had its coins
    /// would read as unpaid.
    /// </summary>
    public const string TakenKey = "0525Update_SorryPopup";
    public const string UploadedKey = "0525_LevelRollback_Fin";

    const int Coins = 400;
    const int CoinsInShower = 3;
    /// <summary>
    /// Used both as a position in the package list and as an episode's index, so LevelReset finds
    /// the first episode only where the two agree.
    /// </summary>
    const int FirstEpisodeIndex = 83;
    /// <summary>
    /// Positions 83 to 88. A list of 85 packages yields two episodes, and one of 83 or fewer yields
    /// none.
    /// </summary>
    const int EpisodeCount = 6;

    readonly TopCounter topCounter = new() { Position = TopUI.ItemSpot };
    readonly NoticePicture from = new("img_coin380", 2.7f) { Y = -0.15f };
    readonly TextButton ok = new("OK", ButtonColor.Orange, 5, ButtonSize.Large) { Y = -3.3f };

    static bool IsTaken => Preferences.GetInt(TakenKey) == 1;

    // A set of levels may end before them, or among them.
    static IEnumerable<Data.Package> Episodes =>
        DataContainer<Data.Root>.Data.packages.Skip(FirstEpisodeIndex).Take(EpisodeCount);

    public static bool IsNeedSyncReset() => !Preferences.HasKey(UploadedKey) && IsTaken;

    public static bool IsPassAutoSync() => AurikHelper.IsSocialLoggedIn && IsNeedSyncReset();

    public static void RollBackData()
    {
        // The reset comes before the upload, as the cloud is meant to receive the cleared records
        // and not the old progress.
        LevelReset();
        SyncReset();
    }

    /// <summary>Clears the six episodes and leaves only the first level of the first one open.</summary>
    public static void LevelReset()
    {
        foreach (var episode in Episodes)
        {
            var isFirst = episode.index == FirstEpisodeIndex;
            foreach (var level in episode.levels)
            {
                var record = level.record;
                record.starCount = 0;
                record.bestScore = 0;
                record.isGainReward = false;
                record.isClear = false;
                record.locked = !(isFirst && level.num == 0);
                level.SaveContext(ignoreOnSave: true);
            }

            episode.record.locked = !isFirst;
            episode.record.isClear = false;
            episode.SaveContext(ignoreOnSave: true);
        }

        // A single save for all the episodes. It also covers TakenKey, which OnClickOk sets
        // without saving.
        Preferences.Save();
    }

    public static void SyncReset()
    {
        var changed = Episodes.Select(episode => CloudRecords.Episode(episode.index));
        // The mark is set only when the upload reports success. Without a login that is ready, or
        // after a failure, the key stays absent and the upload remains due.
        if (AurikHelper.IsReadyToSocialLogin && MirrowenHelper.UploadClientDatas([CloudRecords.Game, .. changed]))
        {
            PreferenceUtil.SetAndSave(UploadedKey, 1);
        }
    }

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        // Undoes the greying that OnClickOk leaves on the button.
        ok.Interactable = true;
        ok.Color = ButtonColor.Orange;
        topCounter.Init(ItemId.Coin, "daily_coin");
    }

    public void OnClickOk()
    {
        // Disabled before anything else, so that a second tap during the coin shower does nothing.
        ok.Interactable = false;
        ok.Color = ButtonColor.Grey;
        // An install that already has the coins gets neither a second payment nor a second reset.
        if (IsTaken)
        {
            Close();
            return;
        }

        // Coins, mark and reset reach the disk together, before anything is shown.
        Payout.Pay(ItemId.Coin, Coins);
        BrimwellLogger.InventoryLog(BrimwellStatus.EARN, "0525_LevelRollback_SorryPopup", ItemId.Coin, Coins);
        Preferences.SetInt(TakenKey, 1);
        RollBackData();

        var landed = WhileOpen(OnLanded);
        // When no shower starts, nothing else would call landed, and the popup would stay open
        // with its button disabled.
        if (!CoinAnimation.Show(from, topCounter.IconSpriteTfm, CoinsInShower, landed, streams: true))
        {
            landed();
        }
    }

    protected override void Build()
    {
        const string apology = "We had to roll back your\nprogress in a few episodes.\nPlease take this gift from us.";
        ok.Clicked = OnClickOk;
        var panel = new Panel("Sorry!", 10)
        {
            Y = -0.8f,
            Children =
            {
                new Sprite("quib-sad") { Y = 6.95f, Width = 2.9f, Order = -1 },
                new Label(apology, Lettering.Body) { Y = 2.7f, MaxWidth = 7.3f },
                from,
                new Label($"+{Coins}", Lettering.Outlined(0.8f, Palette.Rust)) { Y = -1.6f },
                ok,
            },
        };
        Object.Children.Add([panel, new Anchor(0, 1) { Children = { topCounter } }]);
        Object.AddComponent(new PopupAnimation { panel = panel });
    }

    void OnLanded()
    {
        topCounter.Shine();
        topCounter.Refresh();
        After(1, () => Close());
    }
}
