/*
 * Starts the game with its settings untouched and checks that the control center, the store update
 * check and the server time settle without a request. The last assertion proves it through the
 * request ids.
 */
using QorvModule.StoreUpdateBase;

namespace Tests;

public class ShippedOfflineTests
{
    [Fact]
    public void WithTheShippedSettingsEveryClientAnswersAtOnceAndAsksNobody() => Fresh.Run(host =>
    {
        Boot.UseCulture("en-US");
        BareGame.StartToFirstScene(host);
        Assert.True(ControlCenter.GetControlCenterInfo().IsCompletedSuccessfully);
        Assert.False(host.Await(StoreUpdateChecker.IsNeedUpdateAsync(1), seconds: 1.1));
        Assert.True(StoreUpdateChecker.InitializeAsync().IsCompletedSuccessfully);
        Assert.False(StoreUpdateChecker.IsNeedUpdate() || StoreUpdateChecker.IsAvailableSystemUpdatePopup());

        List<ServerTimeState> states = [];
        ServerTime.onServerTimeStateChangedHandler += states.Add;
        ServerTime.Instance.RunGetServerTime(0);
        host.Run(10);
        Assert.Empty(states);
        Assert.False(ServerTime.Instance.TryGetServerTime(out var time));
        // Without a server time the call returns false but still hands out the device's clock.
        Assert.Equal(WallClock.UtcNow, time);

        // Requests take their ids in turn, and the first of a run gets 2.
        Assert.Equal(2, WebRequestHelper.Head("https://quib.invalid", 1, null));
    });
}
