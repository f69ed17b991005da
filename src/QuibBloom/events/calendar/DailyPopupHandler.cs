/*
 * Shows the seven days of DailyReward and hands out the gift of the current one. OnEnterPopup
 * brings the stored state into order, then either starts the delayed gift or, after a missed day,
 * offers a restart or a video. Each way goes through TakeToday, which moves the calendar on and
 * leaves the gift owed, and then Present, which opens the reward box and has the day stamped.
 * ShowButtons ends the wait by letting the player close the popup again.
 */
using static QuibBloom.RewardBoxPopupHandler;

namespace QuibBloom;

/// <summary>The calendar. It hands out today's gift by itself, unless a day was missed and the player has to choose.</summary>
[Template(Name)]
public sealed class DailyPopupHandler : Popup
{
    public const string Name = "DailyPopup";

    const float GiftDelay = 1;
    const float WaveGap = 0.07f;
    const float ButtonY = -8.2f;
    const int Columns = 3;

    static readonly Vector2 CellStep = new(3, 3.12f);

    readonly List<DailyRewardDay> dayGOs = [];
    readonly Label subtitle = new("", Lettering.Outlined(0.48f, Palette.Wine)) { Y = 4.02f, MaxWidth = 8.6f };
    readonly TextButton okButton = new("OK", ButtonColor.Orange, 5, ButtonSize.Large) { Y = ButtonY };
    readonly TextButton videoButton = new("Go on", ButtonColor.Orange, 6, ButtonSize.Large) { Icon = "icon-video" };
    readonly Confetti confetti = new();
    readonly Stack missableButtons = new(Axis.Horizontal, 0.3f) { Y = ButtonY };

    /// <summary>Off while today's gift is on its way, which also holds the back key.</summary>
    TouchArea OKButtonCollider => okButton;

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        Debugger.Assert(!DailyReward.HasGotToday, "Today's reward of the calendar is taken already.");
        // Has to come before the test of IsValid: an old save without a LastGotDay would count as
        // not started and be set back to day 1.
        DailyReward.RevivePastRewardState();
        if (!DailyReward.IsValid)
        {
            DailyReward.ResetAndStart();
        }

        videoButton.Text = $"Go on day{DailyReward.RewardDayOfToday:D}";
        confetti.Stop();
        InitDayGOs();
        ShowButtons(isMissed: DailyReward.MissContinue);
        if (!DailyReward.MissContinue)
        {
            // Must follow ShowButtons, which has just switched the button on. The next
            // ShowButtons, from Stamp or Present, gives it back.
            OKButtonCollider.Interactable = false;
            StartRoutine(CoGetRewardOfToday());
        }
    }

    public override void OnEscape()
    {
        // After a missed day okButton is hidden but still interactable, so the back key closes the
        // popup there too.
        if (OKButtonCollider.Interactable)
        {
            Close();
        }
    }

    public void OnClickOK() => Close();

    public void OnClickReset()
    {
        // The clock that had passed over the day may have been put right meanwhile.
        if (DailyReward.MissContinue)
        {
            DailyReward.ResetAndStart();
        }

        // The cells are drawn again first, as a restart makes day 1 the current one and removes
        // the old stamps. The gift then comes without GiftDelay.
        InitDayGOs();
        GetRewardOfToday();
    }

    public void OnClickWatchVideo()
    {
        if (!AdManager.Instance.IsPossibleToShowVideo())
        {
            AlertPopupHandler.Show("LoadFail");
        }
        else if (RewardVideoAd.CheckConnection())
        {
            AnalyticsHelper.LogEvent("RewardAds", "ContinueDailyReward", "Impression");
            DailyRewardDay? taken = null;
            // The day is taken in the pay callback and only shown in the second one, which reads
            // what the first left in taken. If that is still null, Present just brings back the OK
            // button.
            RewardVideoAd.ShowVideo("DailyrewardCountPopup", pay: () => taken = TakeToday(), isWatched =>
            {
                if (isWatched)
                {
                    Present(taken);
                }
            });
        }
    }

    protected override void Build()
    {
        var page = new SceneObject("Days") { Y = 1.62f };
        for (var index = 0; index < DailyReward.MaxDay; index++)
        {
            var fillsRow = index == DailyReward.MaxDay - 1;
            var cell = page.Add(new DailyRewardDay(index + 1, (fillsRow ? Columns : 1) * CellStep.X - 0.15f));
            // With three columns, index 4 lands at column 0 and row -1, so at (0, -3.12). The last
            // day, index 6, is centred alone at (0, -6.24) and 8.85 wide; this needs MaxDay - 1 to
            // be a multiple of Columns, or it would cover other cells.
            cell.Position = CellStep * new Vector2(fillsRow ? 0 : index % Columns - 1, -(index / Columns));
            // Added in order of days, since TakeToday finds the cell of a day at index day - 1.
            dayGOs.Add(cell);
        }

        okButton.Clicked = OnClickOK;
        videoButton.Clicked = OnClickWatchVideo;
        missableButtons.Children.Add([new TextButton("Restart", ButtonColor.Blue, 3.4f) { Clicked = OnClickReset }, videoButton]);
        var title = new Label("Daily Gifts", Lettering.Outlined(0.92f, Palette.Wine)) { Y = 4.8f };
        var pad = new Sprite("calendar-pad") { Y = 1.1f, Children = { title, subtitle, page, okButton, missableButtons } };
        Object.Children.Add([pad, confetti]);
    }

    void InitDayGOs()
    {
        var today = DailyReward.RewardDayOfToday;
        foreach (var cell in dayGOs)
        {
            // With LastGotDay 3, today is day 4: days 1 to 3 are Got, day 4 is Missable if a day
            // was missed and Unset otherwise, and the rest are Unset.
            var state = cell.day < today ? DailyReward.State.Got
                : cell.day == today && DailyReward.MissContinue ? DailyReward.State.Missable
                : DailyReward.State.Unset;
            // Once today's gift is taken, RewardDayOfToday already names tomorrow's day, which
            // must not be marked as today.
            cell.Init(state, isToday: cell.day == today && !DailyReward.HasGotToday);
        }
    }

    void ShowButtons(bool isMissed)
    {
        missableButtons.Active = isMissed;
        okButton.Active = !isMissed;
        OKButtonCollider.Interactable = true;
        subtitle.Text = isMissed ? $"{Lettering.Stress}Oh no, you missed a day!"
            : DailyReward.HasGotAllReward ? $"{Lettering.Stress}A whole week. Well done!"
            : "Come back every day for a week!";
    }

    IEnumerator CoGetRewardOfToday()
    {
        // Nothing is taken until both waits are over, so a popup that goes away before then leaves
        // the day untouched.
        yield return Wait.Seconds(GiftDelay);
        yield return UntilOnTop();
        GetRewardOfToday();
    }

    void GetRewardOfToday() => Present(TakeToday());

    DailyRewardDay? TakeToday()
    {
        // While the calendar stood open, the clock may have gone back to the day of the last gift.
        if (DailyReward.HasGotToday)
        {
            return null;
        }

        // Picked before the calendar moves on: DailyReward.TakeToday raises LastGotDay, after
        // which RewardDayOfToday is the following day, or -1 after the seventh.
        var cell = dayGOs[DailyReward.RewardDayOfToday - 1];
        DailyReward.TakeToday();
        return cell;
    }

    void Present(DailyRewardDay? cell)
    {
        if (cell == null)
        {
            ShowButtons(isMissed: false);
            return;
        }

        // A day without a row in the settings has no box to open, yet it is stamped and counts as
        // taken.
        if (cell.Info is not { } gift)
        {
            Stamp(cell);
            return;
        }

        var box = new Param
        {
            itemId = gift.itemId,
            count = gift.count,
            boxType = gift.isPurpleBox ? BoxType.Purple : BoxType.Default,
            onClaim = DailyReward.MarkPaid,
        };
        // MarkPaid, handed over as onClaim, clears the debt that TakeToday recorded. This callback
        // logs the gift in any case, but stamps the cell only while the calendar is open.
        RewardBoxPopupHandler.Show(box, () =>
        {
            DailyReward.Log(gift);
            if (IsOpen)
            {
                Stamp(cell);
            }
        });
    }

    void Stamp(DailyRewardDay cell)
    {
        ShowButtons(isMissed: false);
        // The day was counted in TakeToday, so on the seventh HasGotAllReward is already true here
        // and the cheer follows the stamp.
        cell.PlayStampAnim(DailyReward.HasGotAllReward ? WhileOpen(CheerTheWeek) : null);
    }

    void CheerTheWeek()
    {
        confetti.Rain();
        confetti.Shoot(strength: 3);
        foreach (var cell in dayGOs)
        {
            // The wave runs through the days in order, from 0.07 seconds for day 1 to 0.49 for day
            // 7.
            After(cell.day * WaveGap, () => cell.PunchScale(0.12f, 0.45f, 2));
        }
    }
}
