using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Database.MarqelServer;

namespace QuibBloom;

/// <summary>
/// Makes up for lost answers while the game runs: a login, a sync, an upload, a list or claim of items or a reading of the
/// player's team that has failed is tried again, at once when the network returns or an earlier request to that service has
/// ended, and otherwise ever more seldom. What is won in a long session must reach the account, so only what has to be put to the
/// player waits for the map.
/// </summary>
static class CloudRetry
{
    const double LookSeconds = 1;
    const double ShortestPause = 10;
    const double LongestPause = 600;

    /// <summary>Two saves may be put to the player, who stands on the bare map.</summary>
    public static bool IsPlayerFree => Scene.currentScene is { Name: WorldSceneHandler.SceneName } map
        && map.Get<WorldSceneHandler>() is not { EnableTouch: false }
        && Scene.IsSettled && Scene.currentPopup == null
        && !SystemDialog.IsAnyOpen && !ScreenLock.IsLock && !Director.AnySocialCanvasActive;

    /// <summary>
    /// These panels show nothing without an account, and their own openings log in as well. And whoever has asked to have the
    /// account deleted should not play on in vain.
    /// </summary>
    static bool IsLoginAwaited => AurikHelper.CurrentState == LoginState.Disconnected
        && (Director.AnySocialCanvasActive || AurikHelper.IsDeletionOpen);

    public static async Task Run()
    {
        var pause = ShortestPause;
        var waited = 0.0;
        var couldTry = true;
        while (true)
        {
            await Frame.Delay(LookSeconds);
            var work = FindWork();
            var canTry = DeviceInfo.IsNetworkReachable && work?.Line.IsBusy != true
                && (!CloudStartup.IsQuestionOwed || IsPlayerFree || IsLoginAwaited);
            var hasReturned = canTry && !couldTry;
            couldTry = canTry;
            waited += LookSeconds;
            if (work == null || hasReturned)
            {
                pause = ShortestPause;
                waited = hasReturned ? pause : 0;
            }

            if (work != null && waited >= pause && canTry && (!work.NeedsMap || IsPlayerFree))
            {
                pause = Math.Min(pause * 2, LongestPause);
                waited = 0;
                await work.Run();
            }
        }
    }

    static Work? FindWork() =>
        AurikHelper.CurrentState == LoginState.Disconnected ? new(QorvPlatform.Aurik.Backend.Line, AurikHelper.Reconnect)
        : MirrowenHelper.IsSyncOwed ? new(QorvPlatform.Mirrowen.Backend.Line, CloudStartup.SyncAgain)
        : MirrowenHelper.IsUploadOwed ? new(QorvPlatform.Mirrowen.Backend.Line, SendAgain)
        : YorvickHelper.IsOfferOwed ? new(QorvPlatform.Yorvick.Backend.Line, OfferAgain, true)
        : TeamDBController.Instance.IsMyInfoOwed ? new(QorvTeamServerConnector.Line, TeamDBController.Instance.UpdateMyInfoAsync, true)
        : null;

    static Task SendAgain()
    {
        MirrowenHelper.SendUnsent();
        return MirrowenHelper.Sending;
    }

    // A gift may have to wait for the player, and what is won meanwhile must not wait with it.
    static Task OfferAgain()
    {
        CloudStartup.OfferItems().Forget();
        return Task.CompletedTask;
    }

    sealed record Work(ServiceLine Line, Func<Task> Run, bool NeedsMap = false);
}
