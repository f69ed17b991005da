/*
 * Puts one step on a row that comes from the pool: a card on each side, the number in the middle
 * and the chain at the lower edge. Init binds the row to a popup and a step and has to come before
 * anything else that reads Step. Refresh sets the row to the step's true state, and the Show and
 * Hide methods depart from that for the level-up animation. Clicks on the cards go through the row
 * to PopupHandler, which does the claiming.
 */
namespace QuibBloom;

/// <summary>One step of the ladder: its number on the rungs, free rewards to the left, premium ones to the right.</summary>
[Template(Name)]
public sealed class SeasonMission : ZNRecycler
{
    public const string Name = "SeasonMission";
    public const float Height = 2.7f;

    static readonly ParticleStyle Glints = new("fx-glint", "fx-star")
    {
        Area = new(8.5f, 1.6f),
        Speed = (0.5f, 2.5f),
        Size = (0.3f, 0.7f),
        Life = (0.6f, 1.1f),
        Colors = [Color.White, Palette.Gold],
    };

    /// <summary>
    /// Half a row down from the middle, the chain lies on the border with the next row.
    /// </summary>
    readonly LockBar lockBar = new() { Y = -Height / 2 - 0.05f };
    readonly SeasonMissionLevelBox stepNumberBox = new();
    readonly Sprite unlockLight = new("glow") { Size = new(13, 4.4f), Active = false };
    readonly Emitter glints = new(Glints);
    readonly PassCard normal;
    readonly PassCard premium;

    public SeasonMission()
    {
        normal = new(isPremium: false, OnClickNormalClaim);
        premium = new(isPremium: true, OnClickPremiumClaim);
    }

    public SeasonPassStep Step { get; private set; } = null!;

    public SeasonPassPopupHandler PopupHandler { get; private set; } = null!;

    /// <summary>From 0.</summary>
    public int StepNumber { get; private set; }

    /// <summary>
    /// The popup looks for the row that holds the chain by this, so it follows the bar's state and
    /// not the step's.
    /// </summary>
    public bool OnLock => lockBar.IsLocked;

    public bool IsActiveNormalClaim => normal.ClaimButton.Active;

    public bool IsActivePremiumClaim => premium.ClaimButton.Active;

    public void Init(SeasonPassPopupHandler popupHandler, SeasonPassStep step)
    {
        PopupHandler = popupHandler;
        Step = step;
        Refresh();
    }

    public void Refresh()
    {
        StepNumber = Step.Index;
        // The chain belongs to the row just before the current step: with CurrentStepNumber 5 it
        // hangs under index 4, shown as 5. While the first step is current, no row has it.
        SetLock(SeasonPass.CurrentStepNumber == StepNumber + 1);
        stepNumberBox.text.Text = $"{StepNumber + 1:D}";
        stepNumberBox.SetActive(Step.IsAchieved);
        normal.Show(Step);
        premium.Show(Step);
    }

    public void SetLock(bool locked) => lockBar.Set(locked);

    public void ShowUnlockAnimation()
    {
        ZNSoundHelper.Play("season_unlock");
        lockBar.Unlock();
    }

    public void ShowLockAnimation()
    {
        lockBar.Lock();
        // HideClaimBtn may have closed the bud, so it blooms again here, together with the chain.
        stepNumberBox.SetActive(true);
        stepNumberBox.PunchScale(0.4f, 0.5f);
    }

    public void ShowUnlockLight()
    {
        ZNSoundHelper.Play("season_lighteffect");
        glints.Burst(26);
        unlockLight.Active = true;
        unlockLight.Alpha = 0;
        // Two loops of 0.4 seconds, up and back down, after which the glow is switched off until
        // the next call.
        unlockLight.FadeTo(1, 0.4f).Loops(2, LoopType.Yoyo).Then(() => unlockLight.Active = false);
    }

    public void ShowClaimButton()
    {
        stepNumberBox.SetActive(true);
        normal.GrowButton();
        // The free button grows without a check, as the popup calls this just for rows whose free
        // reward is to be offered. The premium one depends on the step.
        if (Step.NeedToExposePremiumClaim)
        {
            premium.GrowButton();
        }
    }

    /// <summary>Makes a full step look as it did before, so that it can be revealed.</summary>
    public void HideClaimBtn()
    {
        normal.ClaimButton.Active = premium.ClaimButton.Active = false;
        stepNumberBox.SetActive(false);
    }

    public void OnClickNormalClaim()
    {
        // Hidden before the popup is told, so that a second click cannot ask for the same reward.
        // The Refresh after the reward popup brings the button back if the step can still be
        // claimed.
        normal.ClaimButton.Active = false;
        PopupHandler.OnClickClaimNormal(Step);
    }

    public void OnClickPremiumClaim()
    {
        premium.ClaimButton.Active = false;
        PopupHandler.OnClickClaimPremium(Step);
    }

    protected override void Build()
    {
        // A hair longer than the step, so that no seam shows between two.
        var ladder = new Sprite("pass-ladder") { Size = new(1.3f, Height + 0.03f) };
        Object.Children.Add([ladder, lockBar, normal, premium, stepNumberBox, unlockLight, glints]);
    }
}
