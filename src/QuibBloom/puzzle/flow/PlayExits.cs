using ClearState = QuibBloom.SeasonChallengeSceneHandler.ClearState;

namespace QuibBloom;

/// <summary>The ways out of a play: to the same level, the next, the map, the challenge or the editor.</summary>
internal sealed class PlayExits(PlayRun run)
{
    /// <summary>Queues a popup. One that goes down with the scene answers too, but that is not the player's choice.</summary>
    public static void Ask(string popupName, object? param, Action<object?>? answer) =>
        Scene.QueuePopup(popupName, param, result =>
        {
            if (!Scene.IsSceneChanging)
            {
                answer?.Invoke(result);
            }
        });

    public void AfterClear(ClearType choice, bool isFirstClear)
    {
        if (choice == ClearType.Replay)
        {
            ReplayWithLife(offerBooster: false);
        }
        else if (run.IsEdit && choice == ClearType.Next
            && run.Package.levels.ElementAtOrDefault(run.Level.num + 1) is { bubbles.Length: > 0 } next)
        {
            Play(Fresh(next));
        }
        else
        {
            var isNext = choice == ClearType.Next;
            Leave(isNext ? ClearState.Next : ClearState.Clear,
                new() { levelIndex = run.Level.levelNumber, isMove = isFirstClear, showReadyPopup = isNext });
        }
    }

    /// <param name="state">What the season challenge is told, when the level is one of its own.</param>
    public void Leave(ClearState state, WorldSceneHandler.Param? map = null)
    {
        PlayReport.Leave();
        if (run.IsEdit)
        {
            Scene.ChangeTo(EditSceneHandler.SceneName);
        }
        else if (run.IsEvent)
        {
            Scene.ChangeTo(SeasonChallengeSceneHandler.SceneName, new SeasonChallengeSceneHandler.Param { state = state });
        }
        else
        {
            Scene.ChangeTo(WorldSceneHandler.SceneName, map ?? new WorldSceneHandler.Param());
        }
    }

    public void Replay(bool withGuide = false, (string? itemId, int count) gift = default)
    {
        var param = Fresh(run.Level);
        param.enableGuideFreeBooster = withGuide;
        param.freeBoosterReward = gift;
        Play(param);
    }

    /// <summary>Without a life the player is offered one, and goes to the map on declining.</summary>
    public void ReplayWithLife(bool offerBooster)
    {
        if (run.IsEdit || HeartSystem.IsInfiniteOn || HeartSystem.CurrentCount > 0)
        {
            ReplayWithGift(offerBooster);
            return;
        }

        HeartPopupHandler.Show(result =>
        {
            if (result is HeartPopupHandler.Result.BUY)
            {
                ReplayWithGift(offerBooster);
            }
            else
            {
                Leave(ClearState.None);
            }
        }, via: Ask);
    }

    static void Play(PlaySceneHandler.Param param) => Scene.ChangeTo(PlaySceneHandler.SceneName, param);

    void ReplayWithGift(bool offerBooster)
    {
        if (offerBooster && !run.IsEdit && FreeBooster.Instance.IsAvailable())
        {
            FreeBoosterPopupHandler.Show(result => Replay(
                gift: result is FreeBoosterPopupHandler.Result.WATCH ? FreeBooster.Instance.GetRewardItem() : default), via: Ask);
        }
        else
        {
            Replay();
        }
    }

    /// <summary>The mode goes on to the next play; gifts do not.</summary>
    PlaySceneHandler.Param Fresh(Data.Level level) => new(level)
    {
        isEdit = run.IsEdit,
        addMoveCount = run.Param.addMoveCount,
        freeBooster = run.Param.freeBooster,
        runSolver = run.Param.runSolver,
    };
}
