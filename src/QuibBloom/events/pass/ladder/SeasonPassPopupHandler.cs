/*
 * Opens the ladder and handles what the player does on it. OnEnterPopup brings the view up to date
 * and then either plays the level-up or jumps to the step at hand. A claim goes from a row through
 * GetReward to the reward popup, and when that closes, the claim event is raised and the rows are
 * refreshed. A purchase ends in CelebratePremium, which refreshes the buy area and the rows.
 */
namespace QuibBloom;

/// <summary>The season's ladder: the player claims its rewards here and buys its premium track.</summary>
[Template(Name)]
public sealed partial class SeasonPassPopupHandler : Popup
{
    public const string Name = "SeasonPassPopup";

    /// <summary>
    /// Static, so a subscriber hears claims from whichever popup instance is open and stays
    /// subscribed until it removes itself.
    /// </summary>
    public static event Action<SeasonPassStep>? onClaimNormal;
    public static event Action<SeasonPassStep>? onClaimPremium;

    public SeasonPassInfo CurrentSeason { get; private set; } = null!;

    public bool EnableTouch
    {
        get => !curtain.Active;
        set => curtain.Active = !value;
    }

    /// <summary>Once all are full, the last.</summary>
    SeasonPassStep StepAtHand => SeasonPass.CurrentStep ?? CurrentSeason.steps[^1];

    public static void Show(Param? param = null, Action? onClose = null, PopupOpening? via = null) =>
        Open(Name, param ?? new(), onClose, via);

    public override void OnEnterPopup(object param)
    {
        Debugger.Assert(SeasonPass.InSeason() && param is Param, $"{Name} needs a season and its parameter.");
        if (SeasonPass.Current == null)
        {
            Close();
            return;
        }

        // Comes first, as Dress and the rows below read CurrentSeason.
        FollowSeason();
        // Once true this stays true; an opening before the pass is available does not set it.
        SeasonPass.HasShownPopupWhenAvailable |= SeasonPass.IsAvailable();
        Dress();
        RefreshBuyButton();
        RefreshWidgets();
        // The animation needs a step to start from. With no lastStep, or one whose index is below
        // 0, the popup opens in its final state.
        if (param is Param { isLevelUpAnim: true, lastStep: { Index: >= 0 } stepBefore })
        {
            ShowLevelUpAnim(stepBefore);
        }
        else
        {
            ScrollTo(StepAtHand, 0);
        }
    }

    public void OnClickClose() => Close();

    public void OnClickInfo()
    {
        tutorialDisplayer.Show();
        fullScreenBtn.Active = true;
    }

    public void OnClickFullScreenBtn()
    {
        tutorialDisplayer.Hide();
        fullScreenBtn.Active = false;
    }

    public void OnClickClaimNormal(SeasonPassStep step) => GetReward(step, isPremium: false);

    public void OnClickClaimPremium(SeasonPassStep step) => GetReward(step, isPremium: true);

    public void OnClickBuySeasonPass()
    {
        // The harvest pass asks for payment directly, while the Christmas pass first shows its
        // offer, which reports back how it was closed.
        if (!SeasonPass.IsChristmas)
        {
            PremiumPurchase.Request(CurrentSeason, WhileOpen(CelebratePremium));
            return;
        }

        ChristmasPassBuyPopupHandler.Show(WhileOpen<ChristmasPassBuyPopupHandler.Result?>(result =>
        {
            // Close and a null result both leave the ladder as it is.
            if (result is ChristmasPassBuyPopupHandler.Result.Buy)
            {
                CelebratePremium();
            }
        }));
    }

    internal static void RaiseClaim(SeasonPassStep step, bool isPremium) =>
        EngineLog.Guard(isPremium ? onClaimPremium : onClaimNormal, step);

    void GetReward(SeasonPassStep step, bool isPremium)
    {
        // Asks the step again, since the button shows the state of the last refresh.
        if (!step.CanClaim(isPremium))
        {
            return;
        }

        // Written by getReward and read when the reward popup closes, so the event is raised just
        // for a claim that went through.
        var isPaid = false;
        var contents = new MultipleRewardPopupHandler.Param
        {
            rewards = step.RewardsOf(isPremium),
            getReward = () => isPaid = step.Claim(isPremium),
        };
        // The refresh goes through WhileOpen because it touches this popup's rows. RaiseClaim
        // below does not, so the event depends on isPaid alone. After a failed claim the refresh
        // still runs and gives the row its button back.
        var refresh = WhileOpen(RefreshWidgets);
        MultipleRewardPopupHandler.Show(contents, () =>
        {
            if (isPaid)
            {
                RaiseClaim(step, isPremium);
            }

            refresh();
        });
    }

    void CelebratePremium()
    {
        var premium = new SeasonPassUnlockPopupHandler.Param { isPremiumUnlock = true };
        // The buy button and the padlocks change when the unlock popup closes, not before.
        SeasonPassUnlockPopupHandler.Show(premium, WhileOpen(() =>
        {
            RefreshBuyButton();
            RefreshWidgets();
            board.Quib.Cheer(2);
        }));
    }

    public sealed class Param
    {
        public bool isLevelUpAnim;

        /// <summary>For the animation: the step that was current before the level's count was added.</summary>
        public SeasonPassStep? lastStep;
    }
}
