/*
 * Checks the timing, order and answers of popups in Scene, and the locks that keep input from
 * them. Tests begin with Start, which enters the scene Map and clears the call list. Probe popups
 * then write down entering, leaving and the back key, while Answer writes down what a close
 * callback receives. An action passed as a popup's parameter runs during its entry, which is how a
 * test closes or breaks a popup at that moment. Expect empties the list, so each one covers only
 * the calls since the last.
 */
using static Tests.Probes;

namespace Tests;

public class PopupStackTests
{
    [Fact]
    public void APopupComesInAQuarterOfASecondAndTakesTapsOnlyWhileItStands() => Fresh.Run(host =>
    {
        Start(host);
        // Neither a stopped clock nor paused tweens may hold up the popup's own motion.
        Time.Scale = 0;
        Scene.ShowPopup("A", onClose: Answer("A"));
        Tweens.PauseAll();
        host.Run(0.2);
        Assert.True(Scene.IsPopupShowing);
        Assert.Null(Tappable);

        // Together with the 0.2 seconds above this makes 0.28, just past the quarter of a second.
        host.Run(0.08);
        Assert.Equal("A", Tappable);
        Assert.Equal((1, 1), (Scene.currentPopup!.Zoom, Scene.currentPopup.Alpha));

        // The popup is told to leave inside this call, but the answer comes only once it has moved
        // out.
        Assert.True(Scene.ClosePopup("A", 7));
        Assert.Null(Tappable);
        Expect("A enter", "A leave");
        host.Run(0.18);
        Expect("A answers 7");
        Assert.Equal("Map", Tappable);
    });

    [Theory]
    [InlineData(7, "A answers 7", 0)]
    [InlineData(null, "A answers nothing", 0)]
    [InlineData("seven", "A answers nothing", 1)]
    public void ATypedAnswerIsOfItsTypeOrNothing(object? result, string answer, int errors) => Fresh.Run(host =>
    {
        Start(host);
        Scene.ShowPopup("B");
        // Queued behind B, so the typed callback also has to work for a popup that opens later. Of
        // the three results, only the string is neither an int nor null, and it alone logs an
        // error.
        ProbePopup.Show(count => Answer("A")(count), via: Scene.QueuePopup);
        host.Settle();
        ProbePopup.Top.Close();
        host.Until(() => Scene.IsPopupOpen("A") && Scene.IsSettled);

        ProbePopup.Top.Close(result);
        host.Settle();

        Expect("B enter", "B leave", "A enter", "A leave", answer);
        Assert.Equal(errors, host.TakeErrors().Count);
    });

    [Fact]
    public void WhatACloseCallbackOpensGoesBeforeTheQueue() => Fresh.Run(host =>
    {
        Start(host);
        Action<ProbePopup> closeAtOnce = popup => popup.Close();
        // C is queued from A's close callback, when B and the second A are already waiting, and
        // still goes before both.
        Scene.QueuePopup("A", closeAtOnce, _ => Scene.QueuePopup("C", closeAtOnce));
        Scene.QueuePopup("B", closeAtOnce);
        Scene.QueuePopup("A", closeAtOnce, Answer("last"));

        host.Until(() => Scene.currentPopup == null);

        Expect("A enter", "A leave", "C enter", "C leave", "B enter", "B leave", "A enter", "A leave", "last answers nothing");
    });

    /// <summary>A question is confirmed in a popup of its own. What came up meanwhile must not part the two.</summary>
    [Fact]
    public void TheQueueWaitsForTheQuestionThatAConfirmationAnswers() => Fresh.Run(host =>
    {
        Start(host);
        Scene.ShowPopup("A", onClose: Answer("A"));
        var question = ProbePopup.Top;
        host.Settle();
        // B's close callback closes A, which is uncovered only now. C must not slip in between,
        // although it was queued while B was on top.
        Scene.ShowPopup("B", onClose: _ => question.Close("kept"));
        Scene.QueuePopup("C");
        host.Settle();

        ProbePopup.Top.Close();
        host.Until(() => Scene.IsPopupOpen("C") && Scene.IsSettled);

        Expect("A enter", "B enter", "B leave", "A leave", "A answers kept", "C enter");
    });

    [Fact]
    public void ACoveredPopupThatClosesItselfWaitsAndKeepsItsFirstResult() => Fresh.Run(host =>
    {
        Start(host);
        Scene.ShowPopup("A", onClose: Answer("A"));
        var covered = ProbePopup.Top;
        Scene.ShowPopup("B", onClose: Answer("B"));

        // The first close counts even though B covers the popup: it returns true, and its result
        // is delivered once B has gone. The second returns false and changes nothing.
        Assert.True(covered.Close("paid"));
        Assert.False(covered.Close("timed out"));
        host.Run(2);
        Expect("A enter", "B enter");

        ProbePopup.Top.Close();
        host.Settle();
        Expect("B leave", "B answers nothing", "A leave", "A answers paid");
    });

    [Fact]
    public void ClosingByAnotherNameIsRefusedInMotionAndClosesTheTopAtRest() => Fresh.Run(host =>
    {
        Start(host);
        Assert.False(Scene.ClosePopup("A"));
        Scene.ShowPopup("A");
        host.Settle();
        Scene.ShowPopup("B", onClose: Answer("B"));
        // B is still coming in, so a close that names another popup is refused.
        Assert.False(Scene.ClosePopup("A"));
        host.Settle();

        // At rest the same call closes the top popup, B, and hands it the 1. B is then on its way
        // out, so closing it by its own name returns false.
        Assert.True(Scene.ClosePopup("A", 1));
        Assert.False(Scene.ClosePopup("B", 2));
        host.Settle();

        Assert.Single(host.TakeErrors());
        Assert.Equal(["A"], Scene.OpenPopups);
        Expect("A enter", "B enter", "B leave", "B answers 1");
    });

    [Fact]
    public void DelayedStepsOfOneOpeningNeverReachTheNext() => Fresh.Run(host =>
    {
        Start(host);
        Scene.ShowPopup("A");
        var popup = ProbePopup.Top;
        host.Settle();
        // Three kinds of delayed step are left pending: a timer, a tween and a guarded callback.
        // The two seconds below outlast both delays.
        popup.After(0.1f, () => popup.Note("timer"));
        Tween.After(1, () => popup.Note("tween")).Target(popup);
        var videoEnded = popup.Guarded(() => popup.Note("video"));
        videoEnded();

        popup.Close();
        Scene.QueuePopup("A");
        host.Run(2);
        // The same instance is open again, as the next check shows, yet the callback belongs to
        // the earlier opening and must do nothing.
        videoEnded();

        Assert.Same(popup, ProbePopup.Top);
        Expect("A enter", "A video", "A leave", "A enter");
    });

    [Fact]
    public void AMissingOrBrokenPopupAnswersAndLetsTheQueueGoOn() => Fresh.Run(host =>
    {
        Start(host);
        // Throwing on entry closes the popup, which leaves and answers nothing. A name without a
        // template answers without entering, and a callback that throws must not stop C. Each of
        // the three logs one error.
        Scene.ShowPopup("A", (Action<ProbePopup>)(_ => throw new InvalidOperationException("on entry")), Answer("A"));
        Scene.QueuePopup("Nowhere", onClose: Answer("Nowhere"));
        Scene.QueuePopup("B", (Action<ProbePopup>)(popup => popup.Close()), _ => throw new InvalidOperationException("on close"));
        Scene.QueuePopup("C");
        host.Settle();

        Expect("A enter", "A leave", "A answers nothing", "Nowhere answers nothing", "B enter", "B leave", "C enter");
        Assert.Equal("C", Tappable);
        Assert.Equal(3, host.TakeErrors().Count);
    });

    [Fact]
    public void ClosingAllAnswersTheOpenAndTheQueuedFromTheTop() => Fresh.Run(host =>
    {
        Start(host);
        Scene.ShowPopup("A", onClose: Answer("A"));
        Scene.QueuePopup("C", onClose: Answer("C"));
        host.Settle();
        Scene.ShowPopup("B", onClose: Answer("B"));
        host.Settle();
        // B is closed but has not answered yet, so closing all must still deliver "paid". C never
        // entered and gets an answer without a leave call.
        ProbePopup.Top.Close("paid");
        Calls.Clear();

        Scene.CloseAllPopups();
        host.Run(1);

        Expect("B answers paid", "A leave", "A answers nothing", "C answers nothing");
        Assert.Equal("Map", Tappable);
    });

    [Fact]
    public void UnlockLiftsTheCurtainOfAPopupThatIsCoveredByThen() => Fresh.Run(host =>
    {
        Start(host);
        Scene.ShowPopup("A");
        host.Settle();
        Scene.Lock();
        Scene.Lock("wait...");
        Scene.ShowPopup("B");
        host.Settle();
        Assert.Null(Tappable);

        // One call undoes both locks, and it must lift them from A although B is now on top.
        Scene.Unlock();
        Assert.Equal("B", Tappable);
        ProbePopup.Top.Close();
        host.Settle();
        Assert.Equal("A", Tappable);
    });

    [Fact]
    public void TheBackKeyReachesTheTopOnceASecondAndNeverUnderALock() => Fresh.Run(host =>
    {
        Start(host);
        host.Escape();
        // Comes within a second of the first press and is swallowed.
        host.Escape();
        Expect("Map escape");

        Scene.ShowPopup("A");
        host.Run(1);
        ScreenLock.Lock();
        host.Escape();
        ScreenLock.Unlock();
        // This lock counts: after two locks and one unlock it still holds, and the second unlock
        // frees the screen.
        ScreenMultiLock.Lock();
        ScreenMultiLock.Lock("Loading");
        ScreenMultiLock.Unlock();
        host.Escape();
        Assert.Null(Tappable);
        Expect("A enter");

        ScreenMultiLock.Unlock();
        host.Escape();
        Expect("A escape");
    });

    [Fact]
    public void ALockEndsOnlyWithItsHolder() => Fresh.Run(host =>
    {
        Start(host);
        var sync = ScreenLock.Hold("Saving...");
        ScreenLock.Lock();
        // Ends only the plain lock. The hold taken before it stays until it is disposed.
        ScreenLock.Unlock();
        Assert.True(ScreenLock.IsLock);

        // The question is answered, and what ended meanwhile does not come back.
        var flight = ScreenLock.Hold();
        // Lifting suspends the holds that exist, while a new one inside the block still locks.
        // Afterwards flight counts again, but sync, disposed meanwhile, does not.
        using (ScreenLock.Lift())
        {
            Assert.False(ScreenLock.IsLock);
            sync.Dispose();
            using var ownWait = ScreenLock.Hold();
            Assert.True(ScreenLock.IsLock);
        }

        Assert.True(ScreenLock.IsLock);
        flight.Dispose();
        // Disposing a second time must do no harm.
        flight.Dispose();
        Assert.False(ScreenLock.IsLock);
    });

    [Fact]
    public void AnImpatientClickDoesNotHitWhatALongWaitHasBrought() => Fresh.Run(host =>
    {
        Start(host);
        var taps = 0;
        var wait = ScreenLock.Hold("Joining...");
        // The pointer already rests where the button will appear.
        host.Move(Vector2.Zero);
        host.Run(1);
        World.Add(new Button(new(2)) { Order = Layer.Panels, Clicked = () => taps++ });
        wait.Dispose();
        // The click right after the wait is ignored; 0.4 seconds later the same click counts.
        host.Click(Vector2.Zero);
        Assert.Equal(0, taps);
        host.Run(0.4);
        host.Click(Vector2.Zero);
        Assert.Equal(1, taps);
    });
}
