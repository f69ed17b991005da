using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

/// <summary>The player's requests to closed teams, until the leaders have been told of them in the chat.</summary>
/// <param name="me">The applicant.</param>
sealed class JoinRequests(Func<Tessar> me)
{
    /// <summary>Teams that the player has asked to let them in, while their chat has not been told.</summary>
    readonly OpenMatters unannounced = new("QorvTessar_UnannouncedRequests_Key_");

    /// <summary>The requests that went out over the line that stands now.</summary>
    readonly HashSet<string> onThisLine = [];

    /// <summary>The requests for which a line was replaced: a server may show an applicant nothing at all.</summary>
    readonly HashSet<string> doubted = [];

    public void Note(string teamId) => unannounced.Add(teamId);

    public void Forget(string teamId) => unannounced.Remove(teamId);

    public bool Contains(string teamId) => unannounced.Contains(teamId);

    public void Clear() => unannounced.Clear();

    public void ForgetLine() => onThisLine.Clear();

    /// <summary>Enters the room, and tells the team's leaders of the request until it has come back.</summary>
    public async Task Announce(string teamId)
    {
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
