namespace QorvModule.TimeUtility.Implements;

/// <summary>An endpoint that answers in JSON, in milliseconds: "now" since 1970, and "diff" as the developers' jump.</summary>
public sealed class CustomTimeGetter(string url) : BaseTimeGetter
{
    public override async Task<(bool isSuccess, DateTime time, float jumpSec)> GetTime()
    {
        if (await Download(url) is not { } text || SimpleJsonConverter.Deserialize<Reply>(text) is not { } reply)
        {
            return default;
        }

        return (reply.now != null, (reply.now ?? 0).ToDateTime(), (reply.diff ?? 0) / 1000f);
    }

    sealed record Reply(long? now, long? diff);
}
