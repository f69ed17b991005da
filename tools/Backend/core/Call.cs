using System.IO.Compression;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.WebUtilities;

namespace StandIn;

/// <summary>A request, read to its end.</summary>
/// <param name="Headers">Found in any letter case; the keys keep the one in which they were sent.</param>
/// <param name="Body">Unpacked when it came as gzip.</param>
public sealed record Call(
    string Method,
    string Path,
    IReadOnlyDictionary<string, string> Query,
    IReadOnlyDictionary<string, string> Headers,
    byte[] Body)
{
    public string Text => Encoding.UTF8.GetString(Body);

    /// <summary>Whose session key came with the call. Set on routes that ask for one.</summary>
    public string UserId { get; init; } = "";

    /// <summary>A body that is no such record ends the call with status 400.</summary>
    public T Json<T>() => JsonSerializer.Deserialize<T>(Body, Wire.Options) ?? throw new JsonException("The body is empty.");

    public Dictionary<string, string> Form() =>
        new FormReader(Text) { ValueCountLimit = int.MaxValue }.ReadForm()
            .ToDictionary(field => field.Key, field => field.Value.ToString());

    /// <summary>What has not been through a socket.</summary>
    public static Call Read(HttpRequestMessage request)
    {
        var body = new MemoryStream();
        var sent = request.Content?.ReadAsStream() ?? Stream.Null;
        var isPacked = request.Content?.Headers.ContentEncoding.Contains("gzip") == true;
        (isPacked ? new GZipStream(sent, CompressionMode.Decompress) : sent).CopyTo(body);
        var address = request.RequestUri!;
        return new Call(
            request.Method.Method,
            Uri.UnescapeDataString(address.AbsolutePath),
            QueryHelpers.ParseQuery(address.Query).ToDictionary(entry => entry.Key, entry => entry.Value.ToString()),
            request.Headers.Concat(request.Content?.Headers.AsEnumerable() ?? [])
                .ToDictionary(entry => entry.Key, entry => string.Join(',', entry.Value), StringComparer.OrdinalIgnoreCase),
            body.ToArray());
    }

    internal static async Task<Call> Read(HttpRequest request)
    {
        var body = new MemoryStream();
        var isPacked = request.Headers.ContentEncoding == "gzip";
        await (isPacked ? new GZipStream(request.Body, CompressionMode.Decompress) : request.Body).CopyToAsync(body);
        return new Call(
            request.Method,
            request.Path.Value ?? "",
            request.Query.ToDictionary(entry => entry.Key, entry => entry.Value.ToString()),
            request.Headers.ToDictionary(entry => entry.Key, entry => entry.Value.ToString(), StringComparer.OrdinalIgnoreCase),
            body.ToArray());
    }
}
