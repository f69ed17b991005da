/*
 * Fixes the strings that both ends of the socket must agree on. Subscribe listens under some of
 * the event names and the sending methods emit under others; chat, chatlog, deleteChat and kick
 * serve both ways, with a different payload in each direction. The letters are translated to and
 * from ChatType by QorvChatDataConverter.
 */
namespace QorvPlatform.Tessar.Database.MarqelServer;

/// <summary>The chat protocol's event names and type letters.</summary>
static class QorvChatConstants
{
    /// <summary>
    /// Opens the handshake: the connector answers with ResponseInfoEvent, and its other sends wait
    /// until that answer has gone out.
    /// </summary>
    public const string RequestInfoEvent = "requestInfo";
    public const string EnterTeamChatEvent = "enterTeamChat";
    public const string EnterTeamResultEvent = "enterTeamResult";
    public const string LeaveTeamChatEvent = "leaveTeamChat";
    public const string LeaveTeamResultEvent = "leaveTeamResult";
    public const string ChatLogEvent = "chatlog";
    public const string ChatEvent = "chat";
    public const string RequestHeartEvent = "requestHeart";
    public const string KickEvent = "kick";
    public const string DeleteChatEvent = "deleteChat";
    public const string SendHeartEvent = "sendHeart";
    public const string HeartReceiveEvent = "heartReceive";
    public const string RaiseHeartCountEvent = "raiseHeartCount";
    public const string CheckHeartMessageEvent = "checkHeartMessage";
    public const string HeartMessageEvent = "heartMessage";
    public const string HeartMessageReceiveEvent = "heartMessageReceive";
    public const string ResponseInfoEvent = "responseInfo";
    public const string JoinPrivateTeamResultEvent = "joinPrivateTeamResult";

    /// <summary>
    /// The letters must stay constants and differ from one another, since the converter uses them
    /// as switch patterns.
    /// </summary>
    public const string NormalMessageType = "n";
    public const string SystemMessageType = "s";
    public const string HeartMessageType = "h";
    public const string JoinMessageType = "j";
    public const string KickMessageType = "k";
    public const string EventMessageType = "e";
    /// <summary>
    /// Written for a ChatType that has no letter; read back, it matches no case and becomes
    /// ChatType.None.
    /// </summary>
    public const string UnknownMessageType = " ";
}
