/*
 * Runs the map's animations as routines over the current LevelSet, the marker and the scenery.
 * ShowClear, ShowFail and StartTutorial start them, and Arrange must have chosen the set by then.
 * CoClear, CoFail and CoStartTutorial block touch at their start and free it near their end, so
 * one that is cut short leaves it blocked until Arrange runs again.
 */
namespace QuibBloom;

// What the map plays after a level, and on the first visit. No touch gets through meanwhile.
public sealed partial class SeasonChallengeSceneHandler
{
    const float ShadowDelay = 0.3f;
    const float PopSeconds = 0.25f;
    const float WalkToRewardSeconds = 1;

    static CoefficientController Timings => CoefficientController.Instance;

    public void StartTutorial() => StartRoutine(CoStartTutorial());

    void ShowClear(bool goesOn) => StartRoutine(CoClear(goesOn));

    void ShowFail()
    {
        // A loss on the first level leaves no tree lit, so there is nothing to put out.
        if (set.Trees.Any(tree => tree.LightOn))
        {
            StartRoutine(CoFail());
        }
    }

    IEnumerator CoClear(bool goesOn)
    {
        // Needs at least one cleared level, since next - 1 is the one just won. When all are
        // cleared, next lies one past the last button and stands for the place by the present.
        var next = SeasonChallenge.CurrentLevelIndex;
        var isComplete = SeasonChallenge.IsAllCleared();
        EnableTouch = false;
        SetQuib(next - 1);
        // The marker changes its parent but stays where it is seen, so the later move to zero
        // walks it to the next stop. With a LevelCount of 10 and next at 3, it stands at (3.6,
        // -6.4) under a button at (1.75, -3.85), and so starts from (1.85, -2.55).
        HandQuibTo(next);
        set.Levels[next - 1].Refresh();
        scenery.ShowBabies(areSaved: isComplete);
        yield return Wait.Seconds(Timings.seasonClearStartDelay);
        set.Trees[next - 1].LightOn = true;
        figure.Cheer(Timings.seasonQuibMoveTime);
        yield return Wait.Seconds(Timings.seasonQuibMoveTime);
        if (!isComplete)
        {
            // The shadow is lifted here because Refresh can only darken; Refresh then gives this
            // button the touch and the highlight.
            set.Levels[next].ShadowOn = set.Trees[next].ShadowOn = false;
            set.Levels[next].Refresh();
        }

        figure.Hop(1);
        yield return quib.MoveTo(Vector2.Zero, isComplete ? WalkToRewardSeconds : Timings.quibMovingTime).Ease(Ease.InOutSine);
        yield return Wait.Seconds(isComplete ? 0.3f : 1);
        // Touch is freed before a popup opens, as nothing later in this routine would do it.
        EnableTouch = true;
        if (isComplete)
        {
            figure.Mood = QuibMood.Happy;
            ShowReward();
        }
        else if (goesOn)
        {
            OnClickLevel(set.Levels[next].level);
        }
    }

    IEnumerator CoFail()
    {
        EnableTouch = false;
        figure.Mood = QuibMood.Sad;
        // Takes the levels reached, from the farthest back to the first. After a loss at index 3
        // these are 3, 2, 1 and 0; tree 3 was not lit, but shakes like the others.
        foreach (var button in set.Levels.Reverse().Where(button => !set.Trees[button.index].ShadowOn).ToList())
        {
            var tree = set.Trees[button.index];
            tree.LightOn = false;
            After(ShadowDelay, () =>
            {
                button.Refresh();
                // The first tree stays out of the shadow, since the chain starts again there.
                tree.ShadowOn = button.index > 0;
            });
            yield return Wait.Seconds(Timings.treeLightOffGap);
        }

        yield return quib.ScaleTo(0, PopSeconds).Ease(Ease.OutSine);
        yield return Wait.Seconds(Timings.treeLightOffGap / 2);
        figure.Mood = QuibMood.Calm;
        yield return PopUpAtStart();
        EnableTouch = true;
    }

    IEnumerator CoStartTutorial()
    {
        EnableTouch = false;
        SetQuib(0);
        quib.Zoom = 0;
        yield return CoNightFalls();
        yield return Wait.Seconds(Timings.tutorialMessageDelay);
        scenery.reward.ShadowOn = false;
        yield return Say(SmallMessagePopupHandler.FacePosition.Right, "cha_phd-babyquib_holiday", y: -2,
            "Help! We are lost.\nHere is too dark to find\nthe way...");
        scenery.reward.ShadowOn = true;
        yield return Wait.Seconds(Timings.tutorialSisterQuibDelay);
        set.Trees[0].ShadowOn = set.Levels[0].ShadowOn = false;
        set.Levels[0].EnableTouch = true;
        yield return Wait.Seconds(Timings.tutorialMessageDelay);
        // Not awaited, so the marker grows during the wait that follows.
        PopUpAtStart();
        yield return Wait.Seconds(Timings.tutorialSisterQuibDelay);
        yield return Say(SmallMessagePopupHandler.FacePosition.Left, "cha_phd-quib_holiday", y: 2,
            "Don’t worry babies!\nHelp is on the way!");
        scenery.reward.ShadowOn = false;
        scenery.rewardEffect.Active = true;
        // Set only after both messages, so an introduction broken off earlier plays again on the
        // next entry.
        SeasonChallenge.ShownTutorial = true;
        yield return Wait.Seconds(0.5f);
        OnClickLevel(SeasonChallenge.CurrentLevel ?? set.Levels[0].level);
        set.Levels[0].ShowEffectManually(true);
        EnableTouch = true;
    }

    // The whole wood shines, then goes dark from the far end.
    IEnumerator CoNightFalls()
    {
        foreach (var (button, tree) in set.Levels.Zip(set.Trees))
        {
            tree.ShadowOnImmediately(false);
            tree.LightUpImmediately(true);
            // Refresh may darken the button and turn on its touch and highlight, so the two lines
            // after it must come later to undo that.
            button.Refresh();
            button.EnableTouch = button.ShadowOn = false;
            button.ShowEffectManually(false);
        }

        yield return Wait.Seconds(Timings.tutorialStartDelay);
        // Runs beside the loop below, so the present darkens while the trees are going out.
        After(ShadowDelay, () => scenery.reward.ShadowOn = true);
        scenery.rewardEffect.Active = false;
        foreach (var (button, tree) in set.Levels.Zip(set.Trees).Reverse())
        {
            yield return Wait.Seconds(Timings.treeLightOffGap);
            tree.LightOn = false;
            After(ShadowDelay, () => tree.ShadowOn = button.ShadowOn = true);
        }
    }

    static IWait Say(SmallMessagePopupHandler.FacePosition side, string face, float y, string message)
    {
        var words = new SmallMessagePopupHandler.Param { facePosition = side, faceIcon = face, message = message, y = y };
        SmallMessagePopupHandler.Show(words);
        return new WaitUntilCloseAllPopup();
    }

    Tween PopUpAtStart()
    {
        ZNSoundHelper.Play("badge_animation");
        // Moves the marker to the first button before it grows, so that it appears there and not
        // where it vanished.
        SetQuib(0);
        return quib.ScaleTo(1, PopSeconds).From(Vector2.Zero).Ease(Ease.OutBack);
    }
}
