/*
 * Feeds replies to SessionExpiry.IsTold and checks that the expiry phrase counts only where the
 * server itself is speaking.
 */
namespace Tests;

public class SessionExpiryTests
{
    /// <summary>
    /// The phrase counts in an error reply, in plain text, as a failure's reason or as a bare
    /// message. It does not count in player names, successes, nested objects or lists, and a 401
    /// without it ends nothing.
    /// </summary>
    [Theory]
    [InlineData(true, true, """{"data":"PHRASE"}""")]
    [InlineData(true, false, "<h1>PHRASE</h1>")]
    [InlineData(true, false, """{"result":"failure","reason":"PHRASE"}""")]
    [InlineData(true, false, """{"message":"PHRASE"}""")]
    [InlineData(false, false, """{"result":"success","members":[{"name":"PHRASE"}]}""")]
    [InlineData(false, false, """{"result":"success","message":"PHRASE"}""")]
    [InlineData(false, false, """{"result":"failure","reason":"full","team":{"message":"PHRASE"}}""")]
    [InlineData(false, false, """[{"message":"PHRASE"}]""")]
    [InlineData(false, true, """{"message":"Try later"}""")]
    public void OnlyTheServerCanEndASession(bool isExpired, bool isHttpError, string body) => Assert.Equal(
        isExpired,
        SessionExpiry.IsTold(
            new(false, isHttpError, isHttpError ? "401" : null), body.Replace("PHRASE", ResponseMessages.SessionExpired)));
}
