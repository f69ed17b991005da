namespace QuibBloom;

// The marker, the scroll position, and what moves on the map once the popups of an entry have closed.
public sealed partial class WorldSceneHandler
{
    const float ScrollBottomPadding = 7.5f;
    const float WalkSeconds = 1;
    const float CheerSeconds = 0.9f;
    const float MarkerZoom = 0.74f;
    const float MarkerHeight = 2.7f;

    // Its feet stand on the button's upper rim, clear of the number.
    const float MarkerLift = 0.56f;

    // The share of the view's height by which the marker may sink out of it before the pin shows.
    const float BottomTolerance = 0.1f;

    readonly QuibView quib = new() { Y = MarkerLift, Zoom = MarkerZoom };
    readonly ArriveAnimation arriveAnim = new();
    readonly MapNavigator topNavigator;
    readonly MapNavigator bottomNavigator;

    // What the map does by itself once the popups of an entry have closed: the marker walks on, which ends with the offer of
    // the level that it reaches, or a level is offered without a walk.
    bool isWalkDue;
    Data.Level? levelToOffer;

    /// <summary>The number (from 0) of the level that the marker stands on or walks to.</summary>
    public int CurrentLevelIndex { get; private set; }

    public Data.Level CurrentLevel => LevelTool.AllLevels[Math.Min(CurrentLevelIndex, LevelTool.AllLevels.Count - 1)];

    bool IsStepDue => isWalkDue || levelToOffer != null;

    SceneObject marker => field ??= new("Marker") { Children = { quib } };

    public void SetQuib(Data.Level level)
    {
        Debugger.Verbose("Called WorldScene.SetQuib()");
        CurrentLevelIndex = level.levelNumber;
        Director.SetCurrentLevel(level);
        marker.Position = mapHandler.Layout.PlaceOf(level.levelNumber);
        InvalidateNaviPointer();
    }

    public void ScrollTo(int levelIndex)
    {
        scroll.KillTweens();
        scroll.Bottom = BottomFor(levelIndex);
        OnScroll();
    }

    public void OnScroll()
    {
        mapHandler.Load(false);
        InvalidateNaviPointer();
    }

    public void InvalidateNaviPointer()
    {
        var y = marker.WorldPosition.Y;
        bottomNavigator.Active = y < View.Window.Bottom - BottomTolerance * View.Window.Height;
        topNavigator.Active = y > View.Window.Top;
        marker.Active = isWalkDue || (y < View.Window.Top && y > View.Window.Bottom - MarkerHeight);
    }

    public void OnClickNavigator()
    {
        if (EnableTouch)
        {
            scroll.GlideTo(BottomFor(LevelTool.GetFirstUnClearedLevel().levelNumber), () => quib.Hop(1));
        }
    }

    public IEnumerator CoMoveQuib(Action? onMove)
    {
        EnableTouch = false;
        yield return new WaitUntilCloseAllPopup();
        CurrentLevelIndex = LevelTool.GetFirstUnClearedLevel().levelNumber;
        Director.SetCurrentLevel(CurrentLevel);
        quib.Cheer(WalkSeconds + CheerSeconds);

        // The view goes along: behind a gate, the next level would lie under the counters.
        Tween.Value(scroll.Bottom, BottomFor(CurrentLevelIndex), WalkSeconds, bottom => scroll.Bottom = bottom)
            .Ease(Ease.InOutSine)
            .Target(marker);
        yield return marker.MoveTo(mapHandler.Layout.PlaceOf(CurrentLevelIndex), WalkSeconds).Ease(Ease.InOutSine);
        isWalkDue = false;
        InvalidateNaviPointer();

        // The account's save may have come on the way.
        FollowProgress();
        arriveAnim.Object.Position = marker.Position;
        arriveAnim.StartAnimation(OnArrived);
        scroll.Interactable = true;
        onMove?.Invoke();
    }

    public IEnumerator CoEarnDailyMission(Action? onEnd)
    {
        yield return CoShowBadge(done => settingOverlay!.dailyQuestBadge.ShowAnimation(done));

        // What came over the badge's animation goes first, to its end: it may have opened a popup of its own.
        yield return new WaitUntilCloseAllPopup();
        if (DailyQuestEvent.IsClearPopupTiming())
        {
            DailyQuestPopupHandler.Show(() =>
            {
                ArrangeBadges();
                onEnd?.Invoke();
            }, via: Queue);
        }
        else
        {
            onEnd?.Invoke();
        }
    }

    public IEnumerator CoEarnSeasonPass(Action? onEnd)
    {
        yield return CoShowBadge(done => settingOverlay!.seasonPassBadge.ShowAnimation(done));
        onEnd?.Invoke();
    }

    // Gives the popups that have just been asked for a frame to open in.
    static IEnumerator CoDummy()
    {
        yield return null;
    }

    IEnumerator CoAfterPopups(Task queue)
    {
        yield return CoDummy();
        yield return Wait.Until(() => queue.IsCompleted);
        if (DailyQuestBadge.ReservedCount > 0)
        {
            yield return CoEarnDailyMission(null);
        }

        if (SeasonPass.IsAvailable() && SeasonPass.ReservedCount > 0)
        {
            yield return CoEarnSeasonPass(null);
        }

        if (isWalkDue)
        {
            yield return CoMoveQuib(null);
        }
        else if (levelToOffer != null)
        {
            yield return new WaitUntilCloseAllPopup();
            Offer(levelToOffer);
        }
    }

    IEnumerator CoShowBadge(Action<Action> animate)
    {
        yield return new WaitUntilCloseAllPopup();
        var isDone = false;
        EnableTouch = false;
        animate(() => isDone = true);
        yield return Wait.Until(() => isDone);
        EnableTouch = !IsStepDue;
    }

    float BottomFor(int levelIndex) => mapHandler.GetLevelY(levelIndex) - ScrollBottomPadding;

    /// <param name="played">The level that the player comes from, or the one where they stand.</param>
    void PlanNextStep(Data.Level played)
    {
        // The marker also walks when it was last seen on a level that has been won since and then played again.
        var hasMovedOn = param.isMove || CurrentLevel == played;
        isWalkDue = hasMovedOn && played.levelNumber < LevelTool.GetFirstUnClearedLevel().levelNumber;
        levelToOffer = param.showReadyPopup && !isWalkDue ? LevelTool.GetNext(played) : null;
    }

    void OnArrived()
    {
        After(Time.UnscaledDelta, () => EnableTouch = true);
        if (param.showReadyPopup)
        {
            StartRoutine(CoOfferCurrent());
        }
    }

    // A server's gift or notice that has come up during the walk must not cost the player the "Next" that they asked for.
    IEnumerator CoOfferCurrent()
    {
        yield return new WaitUntilCloseAllPopup();
        OfferUnlessAsked(CurrentLevel);
    }

    // The player is asked on the bare map which of two saves to keep. Whoever goes on by "Next" alone would never stand there, and
    // nothing that they win would be saved online.
    void OfferUnlessAsked(Data.Level level)
    {
        if (!CloudStartup.IsProgressInQuestion)
        {
            ShowReadyPopup(level);
        }
    }

    void FollowProgress()
    {
        var standing = LevelTool.GetFirstUnClearedLevel();
        if (CurrentLevel != standing)
        {
            SetQuib(standing);
            ScrollTo(CurrentLevelIndex);
        }
    }

    void Offer(Data.Level level)
    {
        levelToOffer = null;
        EnableTouch = true;

        // The account's save may have come meanwhile, and know nothing of the level before.
        if (LevelTool.IsReached(level))
        {
            OfferUnlessAsked(level);
        }
    }

    void StopMarker()
    {
        isWalkDue = false;
        levelToOffer = null;
        marker.KillTweens();
        scroll.KillTweens();
        arriveAnim.Init();
    }
}
