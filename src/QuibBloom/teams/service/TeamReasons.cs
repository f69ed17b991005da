/*
 * Translates the reason text of a refused call into a DBErrorCode, with one method for each kind
 * of call. Ask is given the fitting method as codeOf and runs it on a reply whose result is not
 * "success". The texts are compared whole and by case, so one changed letter or full stop leads to
 * UnknownError. So does null, which is what arrives when there was no usable reply.
 */
using static QorvPlatform.Tessar.DBErrorCode;

namespace QorvPlatform.Tessar.Database.MarqelServer;

/// <summary>What each call's refusals mean. The service's texts really differ between calls in case and full stops.</summary>
static class TeamReasons
{
    public static DBErrorCode List(string? reason) => reason == "Invalid input" ? InvalidInput : UnknownError;

    /// <summary>
    /// The capital in "Invalid input" counts: List, Create and Read expect it, the other methods a
    /// small letter.
    /// </summary>
    public static DBErrorCode Create(string? reason) => reason switch
    {
        "Invalid input" => InvalidInput,
        "Error Some teams have already joined" => AlreadyHasJoinedTeam,
        "Error in Create New Team" => ServerError,
        _ => UnknownError,
    };

    public static DBErrorCode Update(string? reason) => reason switch
    {
        "invalid input" => InvalidInput,
        "user not found" => NotExistUserID,
        "not authorized" => NoAuthority,
        "team id not matched" => NotExistTeamID,
        "Error updateTeam" => ServerError,
        _ => UnknownError,
    };

    public static DBErrorCode Read(string? reason) => reason switch
    {
        "Invalid input" => InvalidInput,
        "Team Not Found" => NotExistTeamID,
        _ => UnknownError,
    };

    /// <summary>
    /// The same text can mean different things in two calls: "already a registered member." is
    /// AlreadyExistUID here, but AlreadyHasJoinedTeam in UpdateRank. That is why the tables cannot
    /// be merged into one.
    /// </summary>
    public static DBErrorCode CreateMember(string? reason) => reason switch
    {
        "invalid input" or "invalid type (Open or Private)" => InvalidInput,
        "team not found" => NotExistTeamID,
        "already a registered member." => AlreadyExistUID,
        "x-consumer-username is null" => NotExistUserID,
        "There is a limit on the number of team members." => TeamIsFull,
        "user is included in the blacklist." => KickedMemberID,
        "user level smaller than the required level" => LevelIsNotEnough,
        "error in createMember" => ServerError,
        _ => UnknownError,
    };

    public static DBErrorCode UpdateScore(string? reason) => reason switch
    {
        "invalid input" => InvalidInput,
        "team not found" => NotExistTeamID,
        "user not found" => NotExistUserID,
        "error in updateMemberScore" => ServerError,
        _ => UnknownError,
    };

    /// <summary>
    /// A rank change can run into the member limit just as joining can, so TeamIsFull turns up here
    /// too. The longer "invalid input" text needs its own pattern, because a match on the beginning
    /// alone does not count.
    /// </summary>
    public static DBErrorCode UpdateRank(string? reason) => reason switch
    {
        "invalid input" or "invalid input : Only Member or Co-Leader can be entered in the rank field" => InvalidInput,
        "team not found" => NotExistTeamID,
        "user not found" => NotExistUserID,
        "not authorized" => NoAuthority,
        "not a member of the team." => UserNotJoinTeam,
        "There is a limit on the number of team members." => TeamIsFull,
        "already a registered member." => AlreadyHasJoinedTeam,
        "error in updateMemberRank" => ServerError,
        _ => UnknownError,
    };

    public static DBErrorCode UpdateMetaData(string? reason) => reason switch
    {
        "invalid input" => InvalidInput,
        "user not found" => NotExistUserID,
        "error in updateMemberMetaData" => ServerError,
        _ => UnknownError,
    };

    /// <summary>
    /// Here and in ReadMember "user not found." ends in a full stop. The form without it, which
    /// UpdateScore expects, would give UnknownError.
    /// </summary>
    public static DBErrorCode DeleteMember(string? reason) => reason switch
    {
        "invalid input" => InvalidInput,
        "not authorized" => NoAuthority,
        "user not found." => NotExistUserID,
        "error in deleteMember" or "error in getTeamScoreByMembers" => ServerError,
        _ => UnknownError,
    };

    public static DBErrorCode ReadMember(string? reason) => reason switch
    {
        "invalid input" => InvalidInput,
        "user not found." => NotExistUserID,
        "error in readMember" => ServerError,
        _ => UnknownError,
    };

    /// <summary>
    /// The text for ServerError names no call here, unlike "error in readMember" above.
    /// </summary>
    public static DBErrorCode RefuseJoin(string? reason) => reason switch
    {
        "invalid input" => InvalidInput,
        "not authorized" => NoAuthority,
        "not awaiting user" => NotAwaitingUser,
        "server error" => ServerError,
        _ => UnknownError,
    };
}
