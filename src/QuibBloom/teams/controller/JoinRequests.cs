using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

/// <summary>
/// The teams that the player has asked to let them in. An open team has them at once, and they greet it. The leaders of a closed
/// one are told of the request, and greet the newcomer themselves.
/// </summary>
/// <param name="me">The applicant.</param>
sealed class JoinRequests(Func<Tessar> me)
{
    /// <summary>Teams of which it is not known yet whether they are open.</summary>
    readonly OpenMatters undecided = new("QorvTessar_UndecidedJoins_Key_");

    /// <summary>Closed teams whose chat has not shown the request yet.</summary>
    readonly OpenMatters unannounced = new("QorvTessar_UnannouncedRequests_Key_");

    /// <summary>The requests that went out over the line that stands now.</summary>
    readonly HashSet<string> onThisLine = [];

    /// <summary>The requests for which a line was replaced: a server may show an applicant nothing at all.</summary>
    readonly HashSet<string> doubted = [];

    public void Note(string teamId) => undecided.Add(teamId);

    /// <summary>The server has done nothing.</summary>
    public void Withdraw(string teamId) => undecided.Remove(teamId);

    /// <summary>The request has come back over the chat.</summary>
    public void OnShown(string teamId) => unannounced.Remove(teamId);

    /// <summary>The player is in a team, and all requests are over.</summary>
    /// <returns>It has let them in without a leader.</returns>
    public bool End(string teamId)
    {
        var wasOpen = undecided.Contains(teamId);
        Clear();
        return wasOpen;
    }

    public void Clear()
    {
        undecided.Clear();
        unannounced.Clear();
    }

    public void ForgetLine() => onThisLine.Clear();

    /// <summary>Enters the room of a closed team, and tells its leaders of the request until it has come back.</summary>
    public async Task Announce(string teamId)
    {
        if (undecided.Contains(teamId))
        {
            // A new request, though this line may have carried an earlier one to the same team.
            onThisLine.Remove(teamId);
            unannounced.Add(teamId);
            undecided.Remove(teamId);
        }

        if (!await QorvChatServerConnector.EnterTeamChatAsync(teamId)
            || !unannounced.Contains(teamId)
            || !onThisLine.Add(teamId))
        {
            return;
        }

        var (id, name) = (me().MyUserId, me().MyUserName);
        await QorvChatServerConnector.SendChatAsync(
            teamId, id, name, ChatType.JoinRequest, me().GetJoinRequestSystemMessage(name));
        if (!await QorvChatServerConnector.WaitForAnswerAsync(() => !unannounced.Contains(teamId)) && doubted.Add(teamId))
        {
            QorvChatServerConnector.ReplaceLine();
        }
    }
}
