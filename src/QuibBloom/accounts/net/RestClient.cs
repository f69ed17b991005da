namespace QuibBloom;

/// <summary>
/// Posts to one of our servers. It never throws for a failed call, and it reports a session that has ended. A player who stands
/// before a locked screen waits for all calls together, their turns included, no longer than a <see cref="PlayerWait"/>.
/// </summary>
public sealed class RestClient(float timeOutSec)
{
    /// <summary>For an answer that trickles in behind the screen.</summary>
    const float LongestAnswerSeconds = 60;

    public const string KeyHeader = "apiKey";

    readonly Dictionary<string, string> headers = WebRequestHelper.ContentType("application/json");

    /// <summary>The bodies are form texts and travel packed; otherwise they are JSON.</summary>
    public bool SendsPackedForms
    {
        get;
        init
        {
            field = value;
            if (value)
            {
                SetHeader(WebRequestHelper.CONTENT_TYPE, "application/x-www-form-urlencoded");
                SetHeader("Content-Encoding", "gzip");
            }
        }
    }

    /// <summary>Shared by all clients of one service.</summary>
    public ServiceLine Line { get; init; } = new();

    /// <summary>How the addresses of those requests end that change nothing, and so are over when their time is out.</summary>
    public string[] Questions { get; init; } = [];

    /// <summary>No other player's text is in the replies, so the words of an ended session count wherever they stand.</summary>
    public bool RepliesAreOwnData { get; init; }

    /// <summary>It goes with every later call.</summary>
    public void SetHeader(string name, string? value) => headers[name] = value ?? "";

    /// <param name="opensSession">The call needs no session, so its refusal does not end the one that there is.</param>
    public async Task<RestReply> Post(string url, string body, bool opensSession = false)
    {
        // The key of the session that asks: another may have begun by the time of its turn.
        Dictionary<string, string> ownHeaders = new(headers);
        var player = PlayerWait.Current;
        var origin = PlayerWait.Origin;
        var own = new PlayerWait();
        if (!await Line.WaitForTurn(() => IsTimeUp(timeOutSec)))
        {
            return Unanswered(url, Line.IsBusy ? "an earlier request is still under way" : "no time is left for it");
        }

        HttpTransfer transfer;
        try
        {
            transfer = WebRequestHelper.CreateTextPost(url, body, SendsPackedForms, ownHeaders);
        }
        catch (FormatException fault)
        {
            // No address, or a garbled session key.
            return Unanswered(url, fault.Message);
        }

        if (!IsQuestion(url))
        {
            Line.Note(transfer);
        }

        var longest = Math.Max(LongestAnswerSeconds, timeOutSec);
        var (error, text) = await WebRequestHelper.Send(transfer, timeOutSec, _ => origin?.Hear(), () => IsTimeUp(longest));
        if (error == WebRequestError.TimeOut)
        {
            return GiveUp(url, transfer, opensSession);
        }

        origin?.Hear();
        var reply = Read(url, error, text, opensSession);
        if (reply.IsSessionExpired)
        {
            SessionExpiry.Report();
        }

        return reply;

        bool IsTimeUp(float behindTheScreen) => player?.IsOver(timeOutSec) ?? own.IsLongerThan(behindTheScreen);
    }

    static RestReply Unanswered(string url, string why) => new(url, WebRequestError.NoReply(why), null, false);

    bool IsQuestion(string url) => Array.Exists(Questions, question => url.EndsWith(question, StringComparison.Ordinal));

    RestReply Read(string url, WebRequestError error, string? text, bool opensSession)
    {
        var isExpired = !opensSession
            && (RepliesAreOwnData ? SessionExpiry.HoldsPhrase(text) : SessionExpiry.IsTold(error, text));
        return new RestReply(url, error, text, isExpired);
    }

    RestReply GiveUp(string url, HttpTransfer transfer, bool opensSession)
    {
        if (IsQuestion(url))
        {
            transfer.Abort();
            return new RestReply(url, WebRequestError.TimeOut, null, false);
        }

        return new RestReply(url, WebRequestError.TimeOut, null, false) { Late = HearLate(url, transfer, opensSession) };
    }

    // It ends no session: another may have begun since, and the next request tells all the same.
    async Task<RestReply> HearLate(string url, HttpTransfer transfer, bool opensSession)
    {
        await Line.Follow(transfer);
        return transfer.IsDone
            ? Read(url, transfer.Error, transfer.Text, opensSession)
            : new RestReply(url, WebRequestError.TimeOut, null, false);
    }
}
