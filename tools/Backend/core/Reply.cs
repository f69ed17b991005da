using System.Text;
using System.Text.Json;

namespace StandIn;

/// <summary>An answer as it goes out. A handler that returns anything else answers with that as JSON.</summary>
public sealed record Reply(byte[] Body, string ContentType, int Status = 200)
{
    public static Reply Unauthorized { get; } = Json(new { message = "Invalid authentication credentials" }, 401);

    public static Reply NotFound { get; } = Json(new { message = "no such route" }, 404);

    public static Reply Json(object value, int status = 200) =>
        new(JsonSerializer.SerializeToUtf8Bytes(value, Wire.Options), "application/json", status);

    public static Reply Text(string text, int status = 200) => new(Encoding.UTF8.GetBytes(text), "text/plain", status);

    public static Reply Of(object answer) => answer as Reply ?? Json(answer);
}
