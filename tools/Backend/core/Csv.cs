/*
 * Builds a UTF-8 CSV reply from rows of cells, ending each row with CRLF.
 */
using System.Text;

namespace StandIn;

/// <summary>Tables for a spreadsheet program to open.</summary>
static class Csv
{
    public static Reply Of(IEnumerable<IEnumerable<string>> rows) => new(
        Encoding.UTF8.GetBytes(string.Concat(rows.Select(cells => string.Join(',', cells.Select(Quote)) + "\r\n"))),
        "text/csv; charset=utf-8");

    /// <summary>
    /// Quotes only where a comma, quote or line break requires it: a"b becomes "a""b".
    /// </summary>
    static string Quote(string cell) => cell.AsSpan().ContainsAny(",\"\r\n") ? $"\"{cell.Replace("\"", "\"\"")}\"" : cell;
}
