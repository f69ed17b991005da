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

    public void AfterClear(ClearType choice)
    {
        if (run is { IsEdit: false, IsEvent: false, Level.record.isClear: false })
        {
            // A sign-in over the result has brought other progress, which does not reach this level.
            PlayReport.Leave();
            Scene.ChangeTo(WorldSceneHandler.SceneName, new WorldSceneHandler.Param());
        }
        else if (choice == ClearType.Replay)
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
            Leave(goesOn: choice == ClearType.Next);
        }
    }

    /// <param name="goesOn">The player wants the next level, which the map then offers.</param>
    public void Leave(bool goesOn = false)
    {
        PlayReport.Leave();
        if (run.IsEdit)
        {
            Scene.ChangeTo(EditSceneHandler.SceneName);
        }
        else if (run.IsEvent)
        {
            var state = run.HasLostChain ? ClearState.Fail
                : run.Won == null ? ClearState.None
                : goesOn ? ClearState.Next
                : ClearState.Clear;
            Scene.ChangeTo(SeasonChallengeSceneHandler.SceneName, new SeasonChallengeSceneHandler.Param { state = state });
        }
        else
        {
            Scene.ChangeTo(WorldSceneHandler.SceneName, new WorldSceneHandler.Param
            {
                levelIndex = run.Level.levelNumber,
                isMove = run.Won is { IsFirst: true },
                showReadyPopup = goesOn,
            });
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
                Leave();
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
