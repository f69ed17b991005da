/*
 * Leads from a tap on a level to the change into the play scene. The tap, or the marker's arrival,
 * opens the ready popup, whose answer goes by way of the heart and free booster popups, where they
 * apply, to Play. Each step continues in the callback of a popup, so the state may have changed by
 * then, and Play tests it again.
 */
namespace QuibBloom;

// The road from a tapped level button into the play scene.
public sealed partial class WorldSceneHandler
{
    /// <summary>Once each time a level is entered from the map.</summary>
    public static event Action<Data.Level>? onEnterLevel;

    public void OnClickLevel(Data.Level level)
    {
        Debugger.Verbose("Called WorldSceneHandler.OnClickLevel");
        if (!EnableTouch)
        {
            return;
        }

        // SetClearedUntil must run before the IsReached test further down, which then sees the
        // changed progress within the same tap.
        var previous = LevelTool.GetPrev(level);
        if (Profile.IsEnableCheat && previous != null && !LevelTool.GetPack(level).record.isClear)
        {
            LevelTool.SetClearedUntil(level);
            ScrollTo(level.levelNumber);
            SetQuib(level);
            // ScrollTo rebuilds the views only when another slot comes into view, so within the
            // same slot the buttons learn of the new records here.
            mapHandler.RefreshCurrentView();
        }

        if (LevelTool.IsReached(level))
        {
            ShowReadyPopup(level);
        }
    }

    public void ShowReadyPopup(Data.Level level)
    {
        Debugger.Verbose("Called WorldScene.ShowReadyPopup()");
        if (Scene.currentPopup != null)
        {
            return;
        }

        Director.SetCurrentLevel(level);
        ReadyPopupHandler.Show(level, result => OnReadyClosed(level, result));
        // QueuePopups leaves this tutorial out when isMove and showReadyPopup are both set; such
        // an entry gets it here.
        if (param.showReadyPopup && DailyQuestEvent.IsTutorialTiming())
        {
            DailyQuestTutorialPopupHandler.Show(() =>
            {
                ArrangeBadges();
                DailyQuestPopupHandler.Show(via: Show);
            }, via: Show);
        }
    }

    void OnReadyClosed(Data.Level level, ReadyPopupHandler.Result? result)
    {
        switch (result)
        {
            case ReadyPopupHandler.Result.GUIDE_FREEBOOSTER:
                Play(level, withGuide: true);
                break;
            // Without hearts and without infinite hearts this case fails and the next one asks the
            // player to buy; any answer but BUY leaves them on the map.
            case ReadyPopupHandler.Result.PLAY when HeartSystem.IsInfiniteOn || HeartSystem.CurrentCount != 0:
                ShowFreeBoosterAndPlay(level);
                break;
            case ReadyPopupHandler.Result.PLAY:
                HeartPopupHandler.Show(answer =>
                {
                    if (answer is HeartPopupHandler.Result.BUY)
                    {
                        ShowFreeBoosterAndPlay(level);
                    }
                });
                break;
        }
    }

    void ShowFreeBoosterAndPlay(Data.Level level)
    {
        Debugger.Verbose("Called WorldScene.ShowFreeBoosterAndPlay()");
        if (!FreeBooster.Instance.IsAvailable())
        {
            Play(level);
            return;
        }

        FreeBoosterPopupHandler.Show(result =>
        {
            // Play makes the same test, but its arguments are evaluated first, so without this one
            // GetRewardItem would still be called while the scene changes.
            if (!Scene.IsSceneChanging)
            {
                Play(level, result is FreeBoosterPopupHandler.Result.WATCH ? FreeBooster.Instance.GetRewardItem() : default);
            }
        });
    }

    static void Play(Data.Level level, (string? itemId, int count) freeBoosterReward = default, bool withGuide = false)
    {
        // The popup went down with the map, on the way to some other scene, or other progress came while it was open.
        if (Scene.IsSceneChanging || !LevelTool.IsReached(level))
        {
            return;
        }

        EngineLog.Guard(onEnterLevel, level);
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(level)
        {
            freeBoosterReward = freeBoosterReward,
            enableGuideFreeBooster = withGuide,
        });
    }
}
