using QorvPlatform.Tessar;

namespace QuibBloom;

/// <summary>
/// Makes up for lost answers while the game runs: a login, a sync, an upload, a list or claim of items or a reading of the
/// player's team that has failed is tried again, at once when the network returns and otherwise ever more seldom.
/// </summary>
static class CloudRetry
{
    const double LookSeconds = 1;
    const double ShortestPause = 10;
    const double LongestPause = 600;

    /// <summary>A login and a sync may put a question, which belongs on the map and not over a level.</summary>
    public static bool IsPlayerFree => Scene.currentScene is { Name: WorldSceneHandler.SceneName } map
        && map.Get<WorldSceneHandler>() is not { EnableTouch: false }
        && Scene.IsSettled && Scene.currentPopup == null
        && !SystemDialog.IsAnyOpen && !ScreenLock.IsLock && !Director.AnySocialCanvasActive;

    /// <summary>These panels show nothing without an account, and their own openings log in as well.</summary>
    static bool IsLoginAwaited => AurikHelper.CurrentState == LoginState.Disconnected && Director.AnySocialCanvasActive;

    public static async Task Run()
    {
        var pause = ShortestPause;
        var waited = 0.0;
        var wasReachable = true;
        while (true)
        {
            await Frame.Delay(LookSeconds);
            var isReachable = DeviceInfo.IsNetworkReachable;
            var hasReturned = isReachable && !wasReachable;
            wasReachable = isReachable;
            waited += LookSeconds;
            var work = FindWork();
            if (work == null || hasReturned)
            {
                pause = ShortestPause;
                waited = hasReturned ? pause : 0;
            }

            if (work != null && waited >= pause && isReachable && (IsPlayerFree || IsLoginAwaited))
            {
                pause = Math.Min(pause * 2, LongestPause);
                waited = 0;
                await work();
            }
        }
    }

    static Func<Task>? FindWork() =>
        AurikHelper.CurrentState == LoginState.Disconnected ? AurikHelper.Reconnect
        : MirrowenHelper.IsSyncOwed ? CloudStartup.SyncAgain
        : MirrowenHelper.IsUploadOwed ? SendAgain
        : YorvickHelper.IsOfferOwed ? CloudStartup.OfferItems
        : TeamDBController.Instance.IsMyInfoOwed ? TeamDBController.Instance.UpdateMyInfoAsync
        : null;

    static Task SendAgain()
    {
        MirrowenHelper.SendUnsent();
        return MirrowenHelper.Sending;
    }
}
