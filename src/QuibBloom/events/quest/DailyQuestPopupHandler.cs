/*
 * Shows one quest in either of two states, progress or claim, on the same board. OnEnterPopup
 * calls ShowToday, which stores the quest with its day, undoes what an earlier claim did to the
 * button and chooses the state. OnClickClaim hands that stored pair to DailyQuestEvent.Claim, and
 * the coin counter's callback then closes the popup. Update calls ShowToday again when the day
 * changes under an unachieved quest.
 */
namespace QuibBloom;

/// <summary>Today's quest with its progress, or, once it is achieved, its reward to claim.</summary>
[Template(Name)]
public sealed class DailyQuestPopupHandler : Popup
{
    public const string Name = "DailyQuestPopup";

    const float BurstDelay = 0.33f;
    const float CloseDelay = 0.66f;
    const int FlyingCoins = 3;

    readonly PrizeCounter topCounter = new();
    readonly PrizeLight pangEffect = new(8);
    readonly Sprite medal = new("quest-medal") { Y = -0.05f, Zoom = 0.92f };
    readonly Sprite mainIcon = new() { Y = 0.25f, Width = 2.3f, Height = 2.3f };
    readonly Label fullMessage = new("", Lettering.Outlined(0.68f, Palette.Navy)) { MaxWidth = 7.2f };
    readonly Label achievedMessage = new($"{Lettering.Stress}Quest complete!", Lettering.Outlined(0.9f, Palette.Navy));
    readonly MaskBarProgress progress = new(6, 0.8f);
    readonly Sprite progressIcon = new() { X = -3, Width = 1.15f, Height = 1.15f };
    readonly Label rewardCountText = new("", Lettering.Outlined(0.9f, Palette.Rust));
    readonly TextButton claimButton = new("Claim", ButtonColor.Orange, 5.4f, ButtonSize.Large);
    readonly Stack timer = new(Axis.Horizontal, 0.15f);
    readonly QuestBoard board;
    DailyQuest quest = null!;
    DateTime day;
    bool gotReward;

    public DailyQuestPopupHandler() => board = new(OnClickClose) { Y = -0.3f };

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param) => ShowToday();

    public override void OnEscape() => OnClickClose();

    public void OnClickClose() => Close();

    public void OnClickClaim()
    {
        if (gotReward)
        {
            return;
        }

        // Set before the claim, so a second press returns at once. ShowToday clears it.
        gotReward = true;
        // ShowToday does not look at the reward flag, so the button also appears for a reward
        // already taken. Claim then returns false, and the popup only closes.
        if (!DailyQuestEvent.Claim(quest, day))
        {
            Close();
            return;
        }

        claimButton.Interactable = false;
        claimButton.FadeTo(0, CloseDelay);
        medal.PunchScale(0.12f, 0.5f, 2);
        // Claim has paid by now, so the counter is told how many of the player's coins are new:
        // the whole reward if it is coins, else 0.
        topCounter.Hold(Prize.Of(ItemId.Coin), paidAlready: quest.rewardItem == ItemId.Coin ? quest.rewardCount : 0);
        topCounter.Catch(claimButton, WhileOpen(() => After(CloseDelay, OnClickClose)), FlyingCoins);
    }

    protected override void Build()
    {
        claimButton.Clicked = OnClickClaim;
        mainIcon.Components.Add(new BboingAnimationForSprite { scaleFactor = 0.05f });
        medal.Add(mainIcon);
        progress.Add(progressIcon);
        var countdown = new Label("00:00:00", Lettering.Counter) { Components = { new DailyQuestTimer() } };
        timer.Children.Add([new Sprite("icon-clock") { Width = 0.6f }, new Space(2.2f, 0.6f) { Children = { countdown } }]);
        var reward = new Stack(Axis.Horizontal, 0.25f)
        {
            Children = { new Label("Reward", Lettering.Counter), new Sprite("img_coin50") { Width = 1.3f }, rewardCountText },
        };
        var emblem = new Space(4, 4.3f) { Children = { pangEffect, medal } };
        board.Rows.Children.Add([emblem, fullMessage, achievedMessage, progress, reward, claimButton, timer]);
        Object.Children.Add([board, topCounter]);
        Object.AddComponent(new PopupAnimation { panel = board });
    }

    // Midnight ends an open quest, and the next takes its place. An achieved one can still be claimed, for its own day.
    protected override void Update()
    {
        // The timer is active only for an unachieved quest, so it doubles as the test for that
        // state. While another popup is on top the stored day stays old, and the change is caught
        // later.
        if (IsOnTop && timer.Active && day != OfferClock.Today)
        {
            ShowToday();
        }
    }

    void ShowToday()
    {
        // Without a row for today there is nothing to show, and the stored quest and day stay as
        // they were.
        if (DailyQuestEvent.TodayQuest is not { } today)
        {
            Close();
            return;
        }

        quest = today;
        day = OfferClock.Today;
        gotReward = false;
        // A fade still running from a claim would go on lowering the alpha that is restored next.
        claimButton.KillTweens();
        claimButton.Alpha = 1;
        claimButton.Interactable = true;
        topCounter.Hide();
        pangEffect.TurnOff();
        board.Title.Text = $"{day.DayOfWeek} Quest";
        mainIcon.Image = quest.iconSpriteName;
        rewardCountText.Text = $"+{quest.rewardCount:D}";
        var isAchieved = DailyQuestEvent.DidAchieveMission();
        achievedMessage.Active = claimButton.Active = isAchieved;
        fullMessage.Active = progress.Active = timer.Active = !isAchieved;
        if (isAchieved)
        {
            ShowAchieved();
        }
        else
        {
            ShowProgress(DailyQuestEvent.MissionCount);
        }

        // Set in both states and however the popup was opened, so IsPopupTiming is false for the
        // rest of the day.
        DailyQuestEvent.HasShownPopupToday = true;
        // Must come last, because the board takes its height from the rows as they have just been
        // filled, shown and hidden.
        board.FitRows();
    }

    void ShowProgress(int count)
    {
        // A backslash followed by the letter n in the table's text becomes a real line break.
        fullMessage.Text = quest.description.Replace("\\n", "\n");
        progressIcon.Image = quest.progressSpriteName;
        // The cast avoids whole-number division: 2 of 5 gives 0.4, not 0. A target of 0 counts as
        // achieved, so it does not reach this division.
        progress.Percent = (float)count / quest.missionCount;
        progress.Caption.Text = $"{count:D}/{quest.missionCount:D}";
    }

    void ShowAchieved()
    {
        if (!DailyQuestEvent.HasShownClearPopupToday)
        {
            After(BurstDelay, () =>
            {
                ZNSoundHelper.Play("common.complete");
                pangEffect.Flare();
                medal.PunchScale(0.2f, 0.6f, 2);
                medal.PunchRotation(10, 0.9f, 4);
            });
        }

        // Set at once, not after the burst, but only once the test above has read it. Later
        // openings that day show the claim without the burst, and IsClearPopupTiming turns false.
        DailyQuestEvent.HasShownClearPopupToday = true;
    }
}
