/*
 * Tests when the player counts as here, away or undisturbed, and how a question holds the window
 * open on closing. Each test runs inside Fresh.Run; those about absence steer the host's clock by
 * hand, so an hour or a year passes at once. They feed the host input and window states, then read
 * Presence, its Returned event or Application.
 */
namespace Tests;

public class PresenceTests
{
    static readonly Vector2 Anywhere = new(1, 2);

    [Theory]
    [InlineData("focus")]
    [InlineData("minimised")]
    [InlineData("covered")]
    [InlineData("asleep, or the player at rest")]
    public void ThePlayerIsMissedFromTheMomentOfLeavingUntilTheReturn(string how) => Fresh.Run(host =>
    {
        var returns = new List<double>();
        // Rounded to minutes, because the steps of the host may add a little to the hour.
        Presence.Returned += away => returns.Add(Math.Round(away.TotalMinutes));
        host.Move(Anywhere);
        Assert.True(Presence.IsHere);

        SetState(isAway: true);
        host.Clock.Advance(TimeSpan.FromHours(1));
        host.Step();
        Assert.False(Presence.IsHere);
        Assert.Empty(returns);

        SetState(isAway: false);
        host.Move(Anywhere);
        host.Run(1);
        Assert.True(Presence.IsHere);
        Assert.Equal([60], returns);

        void SetState(bool isAway)
        {
            // The fourth case matches no label and changes no state: there, only the hour without
            // input makes the player count as away.
            switch (how)
            {
                case "focus":
                    host.SetFocused(!isAway);
                    break;
                case "minimised":
                    host.SetPaused(isAway);
                    break;
                case "covered":
                    host.SetCovered(isAway);
                    break;
            }
        }
    });

    [Fact]
    public void AClockThatIsSetBackNeitherKeepsThePlayerHereNorCountsAsAnAbsence() => Fresh.Run(host =>
    {
        var returns = new List<TimeSpan>();
        Presence.Returned += returns.Add;
        host.Move(Anywhere);
        host.SetFocused(false);
        // The return now lies a year before the departure. The absence must be reported as zero,
        // not as a negative time.
        host.Clock.Now -= TimeSpan.FromDays(365);
        host.SetFocused(true);
        Assert.Equal([TimeSpan.Zero], returns);

        // Ten percent beyond the patience with no input, so the player must count as gone even
        // after the clock was set back.
        host.Clock.Advance(Presence.Patience * 1.1);
        host.Step();
        Assert.False(Presence.IsHere);
    });

    [Fact]
    public void MessagesDisturbUntilTheLastIsGone() => Fresh.Run(_ =>
    {
        var first = Presence.Disturb();
        using (Presence.Disturb())
        {
            first.Dispose();
            // Disposing twice must count once. If it took away two disturbances, the one still
            // held by the using block would be lost.
            first.Dispose();
            Assert.Equal((true, false), (Presence.IsHere, Presence.IsUndisturbed));
        }

        Assert.True(Presence.IsUndisturbed);
    });

    [Fact]
    public void AQuestionHoldsTheWindowOpenOnce() => Fresh.Run(host =>
    {
        var isAsked = false;
        // A handler that throws must neither keep the window open nor stop the next handler from
        // being asked.
        Application.Closing += () => throw new InvalidOperationException("broken");
        // Gives true, which holds the window, on the first call only: that call sets isAsked, and
        // each later one gives false.
        Application.Closing += () => !isAsked && (isAsked = true);

        Assert.False(host.CloseWindow());
        // Refused although the handler has already had its question; only after the host has run
        // on does a close go through.
        Assert.False(host.CloseWindow()); // a double click
        host.Run(1);
        Assert.False(Application.IsQuitRequested);

        Assert.True(host.CloseWindow());
        Assert.True(Application.IsQuitRequested);
        Assert.All(host.TakeErrors(), error => Assert.Contains("broken", error));
    });
}
