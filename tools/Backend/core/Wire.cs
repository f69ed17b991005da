using System.Text.Encodings.Web;
using System.Text.Json;

namespace StandIn;

/// <summary>The JSON of requests and replies.</summary>
public static class Wire
{
    /// <summary>Strict on purpose: names match by letter case, and a record's parameter without a default must be sent.</summary>
    public static JsonSerializerOptions Options { get; } = new()
    {
        IncludeFields = true,
        RespectRequiredConstructorParameters = true,
        RespectNullableAnnotations = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };
}
