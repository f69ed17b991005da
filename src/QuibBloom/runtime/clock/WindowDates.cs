namespace QorvModule;

/// <summary>
/// What a <see cref="StoredWindow"/> knows after one look at the clock. A date that means nothing now is the zero date.
/// </summary>
/// <param name="End">In the past once the window is over.</param>
/// <param name="Seen">The latest look at which it ran; at first its beginning.</param>
/// <param name="Fall">The date that the clock fell back from, until it is there again.</param>
/// <param name="EndAtFall">The end that the window had on that clock.</param>
/// <param name="Leap">
/// The date from which the clock went ahead by hours: over a night, by mistake, or both at once. Later nights leave it, since the
/// mistake may last over them. It moves with the end, whose distance from it is all that a mistake can have cost.
/// </param>
readonly record struct WindowDates(DateTime End, DateTime Seen, DateTime Fall, DateTime EndAtFall, DateTime Leap)
{
    // A clock that is put right may still stand a little before the date that it fell from.
    static readonly TimeSpan Tolerance = TimeSpan.FromHours(1);

    // A running game sees no clock move on by as much unless it is set.
    static readonly TimeSpan Jump = TimeSpan.FromMinutes(1);

    // Less is not worth a note.
    static readonly TimeSpan Tick = TimeSpan.FromSeconds(1);

    enum Move
    {
        /// <summary>Back to where it may have been all the while, had it not gone ahead: the end is still where it was.</summary>
        PutRight,

        /// <summary>Behind all that it has shown: the end falls with it.</summary>
        FellBack,

        /// <summary>Where it fell from: the end there holds again.</summary>
        Returned,

        /// <summary>Past the end. Nothing is noted, so the window runs on if the clock was wrong.</summary>
        PassedEnd,

        LeaptAhead,
        WentOn,
        Stood,
    }

    /// <param name="elapsed">What the clock has moved since <see cref="Seen"/>, either way.</param>
    public WindowDates After(TimeSpan elapsed)
    {
        var now = Seen + elapsed;
        return MoveOf(elapsed, now) switch
        {
            Move.PutRight => this with { Seen = now, Leap = default },
            Move.FellBack => FallenTo(now, elapsed),
            Move.Returned => ReturnedTo(now, elapsed),
            Move.LeaptAhead => this with { Seen = now, Leap = Leap == default ? Seen : Leap },
            Move.WentOn => this with { Seen = now },
            _ => this,
        };
    }

    /// <summary>The player has been given more, or a new window.</summary>
    public WindowDates EndingAt(DateTime end, DateTime now)
    {
        var extension = end - (End > now ? End : now);
        return this with { End = end, Seen = now, EndAtFall = Shift(EndAtFall, extension), Leap = default };
    }

    /// <summary>The same moments in another time zone.</summary>
    public WindowDates Shifted(TimeSpan by) =>
        new(Shift(End, by), Shift(Seen, by), Shift(Fall, by), Shift(EndAtFall, by), Shift(Leap, by));

    static DateTime Shift(DateTime date, TimeSpan by) => date is { Year: > 1 and < 9999 } ? date + by : date;

    Move MoveOf(TimeSpan elapsed, DateTime now) => elapsed < TimeSpan.Zero
        ? Leap != default && now >= Leap ? Move.PutRight : Move.FellBack
        : Fall != default && (now >= Fall || (now >= Fall - Tolerance && elapsed > Jump)) ? Move.Returned
        : End <= now ? Move.PassedEnd
        : elapsed > Tolerance ? Move.LeaptAhead
        : elapsed >= Tick ? Move.WentOn
        : Move.Stood;

    WindowDates FallenTo(DateTime now, TimeSpan elapsed)
    {
        var isRunning = End > Seen;
        var fallen = this with { End = isRunning ? End + elapsed : default, Seen = now, Leap = Shift(Leap, elapsed) };
        return Seen > Fall ? fallen with { Fall = Seen, EndAtFall = isRunning ? End : Seen } : fallen;
    }

    // What has passed since the fall shows on this clock or on the one that was behind. The years between have not.
    WindowDates ReturnedTo(DateTime now, TimeSpan elapsed)
    {
        var end = End + elapsed;
        return new(end < EndAtFall ? end : EndAtFall, now, Fall: default, EndAtFall: default, Shift(Leap, elapsed));
    }
}
