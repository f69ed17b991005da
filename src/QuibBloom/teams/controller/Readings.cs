using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

/// <summary>
/// The readings of the player's membership, numbered so that none undoes anything newer: one that comes late is passed over,
/// and one that a change on the server has overtaken is asked for again.
/// </summary>
/// <param name="canAsk">There is a server to ask, and it has no late request of the player's to carry out.</param>
/// <param name="ask">Asks it.</param>
/// <param name="takeOver">Goes by its answer.</param>
sealed class Readings(Func<bool> canAsk, Func<Task<Reading>> ask, Action<Reading> takeOver)
{
    /// <summary>The readings so far, and the latest of them that had an answer.</summary>
    int asked;
    int taken;

    /// <summary>Whether a reading comes before or after them is known only when they have ended.</summary>
    int changesUnderWay;

    /// <summary>What was read before no longer holds.</summary>
    public event Action? Outdated;

    /// <summary>Rises with every change that the player makes. What was asked for before it is out of date.</summary>
    public int Changes { get; private set; }

    public Task Last { get; private set; } = Task.CompletedTask;

    /// <summary>The latest reading got all its answers, and they are what the game goes by.</summary>
    public bool IsCurrent { get; private set; }

    /// <summary>A reading had no answer.</summary>
    public bool IsOwed => !IsCurrent && asked > 0 && Last.IsCompleted && canAsk();

    public bool HasAnswered => taken > 0;

    public bool IsChanging => changesUnderWay > 0;

    /// <summary>
    /// When the server cannot be asked, what is known stays. A reading goes on when the player no longer waits for it.
    /// </summary>
    public Task Refresh() =>
        canAsk() ? BoundedWait.For(Last = PlayerWait.Behind(Read), QorvTeamServerConnector.TimeoutSec) : Task.CompletedTask;

    /// <summary>Awaits a change on the server. Even without an answer it may have been made.</summary>
    public async Task<T> Change<T>(Task<T> call)
    {
        changesUnderWay++;
        try
        {
            return await call;
        }
        finally
        {
            // Every later reading waits for this.
            changesUnderWay--;
            Outdate();
        }
    }

    public void Outdate()
    {
        Changes++;
        IsCurrent = false;
        Outdated?.Invoke();
    }

    async Task Read()
    {
        var number = ++asked;
        var before = Changes;
        var reading = await ask();
        if (before != Changes || IsChanging)
        {
            await Frame.Until(() => !IsChanging);
            await (number == asked ? Refresh() : Last);
        }
        else if (number > taken)
        {
            // One without an answer must not make an earlier one, which is still to come, look out of date.
            IsCurrent = reading.IsComplete;
            taken = reading.IsAnswered ? number : taken;
            takeOver(reading);
        }
    }
}

/// <param name="Member">The player's own record.</param>
/// <param name="Team">Their team, where they have one.</param>
readonly record struct Reading(DBResult<TeamMember> Member, DBResult<Team> Team)
{
    /// <summary>It says whether there is a team.</summary>
    public bool IsAnswered => Member.error is DBErrorCode.None or DBErrorCode.NotExistUserID;

    public bool IsComplete => IsAnswered && Team.error == DBErrorCode.None;
}
