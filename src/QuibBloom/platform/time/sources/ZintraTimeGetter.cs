using System.Globalization;

namespace QorvModule.TimeUtility.Implements;

/// <summary>Our own time endpoint, which answers with fourteen digits of UTC and nothing else.</summary>
public sealed class ZintraTimeGetter(string url) : BaseTimeGetter
{
    const string Pattern = "yyyyMMddHHmmss";

    public override async Task<(bool isSuccess, DateTime time, float jumpSec)> GetTime()
    {
        var text = await Download(url);
        return (DateTime.TryParseExact(text, Pattern, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time), time, 0);
    }
}
