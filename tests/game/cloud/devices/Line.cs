namespace Tests.SharedAccount;

/// <summary>What becomes of one request.</summary>
enum Luck
{
    Fine,
    Lost,
    Unanswered,

    /// <summary>It is carried out after the game has given up waiting.</summary>
    Late,

    /// <summary>The server gets it twice before it is heard.</summary>
    Repeated,
}

/// <summary>What goes wrong in one step, in a single request.</summary>
/// <param name="At">The request that meets it.</param>
sealed class Hitch(Luck luck, int At)
{
    int count;

    public static Hitch None => new(Luck.Fine, 0);

    public Luck Next() => count++ == At ? luck : Luck.Fine;
}

/// <summary>A device's way to one service. Until a late request has ended, it sends no other.</summary>
sealed class Line
{
    (Action Serve, Action Hear)? late;

    public bool IsBusy => late != null;

    /// <returns>Whether the answer came in time.</returns>
    public bool Send(Luck luck, Action serve, Action hear)
    {
        switch (luck)
        {
            case Luck.Lost:
                return false;
            case Luck.Unanswered:
                serve();
                return false;
            case Luck.Late:
                late = (serve, hear);
                return false;
            case Luck.Repeated:
                serve();
                break;
        }

        serve();
        hear();
        return true;
    }

    /// <summary>Whoever restarts hears no answer, but waits for the end.</summary>
    public void HangUp() => late = late is { } request ? (request.Serve, () => { }) : null;

    public void End()
    {
        var request = late;
        late = null;
        request?.Serve();
        request?.Hear();
    }
}
