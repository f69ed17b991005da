/*
 * Drives PopupManager in a headless host with popups that write each callback into the shared
 * Calls list. The tests register their templates, act, and wait in Idle until no change or lock is
 * left. Expect then compares the calls in order and empties the list, so an action moved across an
 * Expect changes what the next one sees.
 */
using static Tests.Probes;

namespace Tests;

public class PopupManagerTests
{
    [Fact]
    public void OneChangeRunsAtATimeUnderALockAndTheBackKeyGoesToTheTop() => Fresh.Run(host =>
    {
        Register<TeamPopup>("Info", "Confirm");
        var info = PopupManager.ShowAsync("Info", 1);
        // Info is still coming in, so this request is dropped: Confirm never enters with 2 and the
        // task stays incomplete. The immediate close and the back key that follow are ignored for
        // the same reason.
        var dropped = PopupManager.ShowAsync("Confirm", 2);
        PopupManager.CloseImmediate();
        host.Escape();
        Assert.Null(Tappable);
        Idle(host);
        Expect("Info will enter 1", "Info did enter 1");

        var confirm = PopupManager.ShowAsync("Confirm", 3);
        Idle(host);
        Assert.Equal("Confirm", Tappable);
        host.Escape();
        // Confirm leaves within this call, without its 0.2 second animation, so the next back key
        // already reaches Info.
        PopupManager.CloseImmediate("yes");
        host.Escape();

        Expect(
            "Confirm will enter 3", "Confirm did enter 3", "Confirm escape",
            "Confirm will leave", "Confirm did leave", "Info escape");
        Assert.Equal("yes", host.Await(confirm));
        Assert.False(info.IsCompleted || dropped.IsCompleted);
        Assert.Equal("Info", Tappable);
    });

    [Theory]
    [InlineData(true, "Confirm")]
    [InlineData(false, null)]
    public void OnlyAnAnimatedCloseOpensTheFollowers(bool animated, string? next) => Fresh.Run(host =>
    {
        Register<TeamPopup>("Info", "Confirm");
        PopupManager.Queue("Info", closeCallback: Answer("Info"));
        PopupManager.Queue("Confirm");
        Idle(host);

        (animated ? (Action<object?>)PopupManager.Close : PopupManager.CloseImmediate)("done");
        Idle(host);

        Assert.Single(Calls, "Info answers done");
        Assert.Equal(next, PopupManager.CurrentPopup?.GetName());
    });

    [Fact]
    public void NeitherABrokenAnimationNorARemovedPopupLeavesALockOn() => Fresh.Run(host =>
    {
        Register<TeamPopup>("Info", "Confirm");
        // The parameter makes AnimationIn throw. Idle below returns only if the lock taken for the
        // entry is released all the same.
        _ = PopupManager.ShowAsync("Info", TeamPopup.Broken);
        Idle(host);
        var removed = PopupManager.ShowAsync("Confirm");
        var doomed = PopupManager.CurrentPopup!.Object;
        PopupManager.Remove("Confirm");
        doomed.Destroy();
        Idle(host);
        Calls.Clear();

        host.Escape();

        Expect("Info escape");
        Assert.Null(host.Await(removed));
        Assert.Single(host.TakeErrors());
    });

    [Fact]
    public void TheBackKeyThatCancelsAnAlertGoesNoFurther() => Fresh.Run(host =>
    {
        Register<TeamPopup>("Info");
        _ = PopupManager.ShowAsync("Info");
        Idle(host);
        Director.Instance.Object.AddComponent(new Ticker(() => Director.CheckEscape(() => Calls.Add("panel escape"))));
        Alerts.Presenter = AlertBox.Show;
        NativeInterface.SystemAlert("Title", "Text", "Yes", "No", answer => Calls.Add($"alert {answer}"));
        host.Run(0.5);
        Calls.Clear();

        host.Escape();
        // Extra frames give the ticker a chance to see the same key press. It must not, since the
        // alert has used it up.
        host.Step(2);
        Expect("alert False");

        host.Escape();
        Assert.Null(PopupManager.CurrentPopup);
        Assert.DoesNotContain("panel escape", Calls);
        Calls.Clear();

        host.Escape();
        Expect("panel escape");
    });

    /// <summary>
    /// The limit has to stay above the 0.2 seconds that each animation takes.
    /// </summary>
    static void Idle(HeadlessHost host) => host.Until(() => !PopupManager.IsChanging && !ScreenLock.IsLock, seconds: 2);

    sealed class TeamPopup : PopupHandler, IPopupAnimation
    {
        public const string Broken = "broken";

        bool broken;

        public Task AnimationIn() => broken ? throw new InvalidOperationException(Broken) : Frame.Delay(0.2);

        public Task AnimationOut() => Frame.Delay(0.2);

        public override void OnWillEnter(object? param)
        {
            // Runs before AnimationIn, which reads the field. It is set anew on every entry, and a
            // null parameter gives false.
            broken = Broken.Equals(param);
            this.Note($"will enter {param}");
        }

        public override void OnDidEnter(object? param) => this.Note($"did enter {param}");

        public override void OnWillLeave() => this.Note("will leave");

        public override void OnDidLeave() => this.Note("did leave");

        public override void OnEscape() => this.Note("escape");
    }
}
