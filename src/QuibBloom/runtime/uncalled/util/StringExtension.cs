using System.Globalization;

namespace QorvModule.Utility;

/// <summary>A stable hash, log wrapping and lists of indices.</summary>
public static class StringExtension
{
    /// <summary>djb2, which unlike <see cref="string.GetHashCode()"/> is the same in every run.</summary>
    public static ulong Hash(this string str) => str.Aggregate(5381UL, (hash, unit) => unchecked(hash * 33 + unit));

    /// <summary>The console shows no colour, so the text stays plain.</summary>
    public static string Color(this string str, DebugColor color) => str;

    public static string WrapLog(this string str, bool clearFixes = false)
    {
        var wrapped = GlobalLogWrapper.Prefix + str + GlobalLogWrapper.Postfix;
        if (clearFixes)
        {
            GlobalLogWrapper.Reset();
        }

        return wrapped;
    }

    /// <summary>Reads a list such as "1,3,5-8,12-". The bounds only fill the open ends of ranges, so "-3" is min to 3.</summary>
    public static IEnumerable<int> QueryToIndices(this string query, int min, int max)
    {
        foreach (var piece in query.Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            if (ReadRange(piece, min, max, out var start, out var end) is { } complaint)
            {
                EngineLog.Info(complaint);
                EngineLog.Info(piece + "은 변환할 수 없습니다.");
                continue;
            }

            for (long index = start; index <= end; index++)
            {
                yield return (int)index;
            }
        }
    }

    /// <summary>Answers what is wrong with the piece, or null.</summary>
    static string? ReadRange(string piece, int min, int max, out int start, out int end)
    {
        (start, end) = (min, max);
        if (TryRead(piece, out var single))
        {
            start = end = single;
            return null;
        }

        if (piece.Split('-') is not [var from, var to])
        {
            return "나눠진 부분이 하이픈으로 연결되어 있지 않습니다: " + piece;
        }

        if (from != "" && !TryRead(from, out start))
        {
            return $"하이픈 앞을 숫자로 변환할 수 없습니다: {piece} -> {from}";
        }

        if (to != "" && !TryRead(to, out end))
        {
            return $"하이픈 뒤를 숫자로 변환할 수 없습니다: {piece} -> {to}";
        }

        return end < start ? "시작 숫자가 뒤 숫자보다 큽니다. " + piece : null;
    }

    static bool TryRead(string text, out int number) =>
        int.TryParse(text.Trim(), NumberStyles.None, CultureInfo.InvariantCulture, out number);
}
