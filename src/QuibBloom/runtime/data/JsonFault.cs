using System.Text.Json;

namespace QorvModule.SimpleJsonGeneral;

/// <summary>Says what is wrong with a JSON text in the way that leads to the place.</summary>
public static class JsonFault
{
    /// <summary>The error's message, with line and column counted from 1 as in an editor: the reader counts from 0.</summary>
    public static string Explain(this JsonException error) => error.Message.Replace(
        $"LineNumber: {error.LineNumber} | BytePositionInLine: {error.BytePositionInLine}",
        $"line {error.LineNumber + 1}, column {error.BytePositionInLine + 1}");
}
