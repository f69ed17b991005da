/*
 * Replays a change that the season's data already hold. Rewind first sets the view back to the old
 * step and count, and CoLevelUp then leads it forward to the present state, with touch off until
 * the end. The rows must have been refreshed before, since a later Refresh would show the result
 * too early.
 */
namespace QuibBloom;

// What a level's count did to the ladder, played back: the bar fills, the chain moves on, the new rewards are offered.
public sealed partial class SeasonPassPopupHandler
{
    const float BeatSeconds = 0.5f;
    const float LockSeconds = 1;

    public void ShowLevelUpAnim(SeasonPassStep stepBefore) => StartRoutine(CoLevelUp(stepBefore));

    IEnumerator CoLevelUp(SeasonPassStep stepBefore)
    {
        EnableTouch = false;
        Rewind(stepBefore);
        yield return null;
        // The end of a range is left out, hence the + 1: from index 2 to a step at hand of 4, the
        // bar fills for 2, 3 and 4.
        foreach (var step in CurrentSeason.steps[stepBefore.Index..(StepAtHand.Index + 1)])
        {
            yield return gauge.Fill(step);
        }

        // Rewind hung the chain on the row before stepBefore. If that was the first step there is
        // no chain, and this part is skipped.
        if (missionWidgets.Find(widget => widget.OnLock) is { } chained)
        {
            chained.ShowUnlockAnimation();
            yield return Wait.Seconds(LockSeconds);
            yield return UntilOnTop();
            SeasonPassUnlockPopupHandler.Show();
            yield return Wait.Seconds(SeasonPassUnlockPopupHandler.Seconds);
        }

        ScrollTo(StepAtHand, BeatSeconds);
        yield return Wait.Seconds(BeatSeconds);
        yield return CoLightNewestStep();
        // Rows before stepBefore kept their buttons through Rewind, so this finds the rows whose
        // button was hidden and is now due.
        var fresh = missionWidgets.FindAll(widget => widget.Step.NeedToExposeNormalClaim && !widget.IsActiveNormalClaim);
        if (fresh.Count > 0)
        {
            ZNSoundHelper.Play("common_button");
            fresh.ForEach(widget => widget.ShowClaimButton());
        }

        EnableTouch = true;
    }

    void Rewind(SeasonPassStep stepBefore)
    {
        ScrollTo(stepBefore, 0);
        gauge.Show(CurrentSeason, stepBefore);
        // Has to follow Show, which puts the new count on display.
        gauge.ShowCount(stepBefore, SeasonPass.LastStepCount);
        foreach (var widget in missionWidgets)
        {
            widget.SetLock(widget.StepNumber == stepBefore.Index - 1);
            if (widget.StepNumber >= stepBefore.Index)
            {
                widget.HideClaimBtn();
            }
        }
    }

    IEnumerator CoLightNewestStep()
    {
        if (missionWidgets.FindLast(widget => widget.Step.IsAchieved) is not { } newest)
        {
            yield break;
        }

        newest.ShowUnlockLight();
        board.Quib.Cheer(2);
        yield return Wait.Seconds(BeatSeconds);
        // When every step is full there is nothing left to bar, so no chain is hung.
        if (!SeasonPass.HasAchievedAllMission())
        {
            newest.ShowLockAnimation();
            yield return Wait.Seconds(LockSeconds);
        }
    }
}
