using QorvModule.SimpleJsonGeneral;

namespace QorvModule.ZNPool;

/// <summary>The recorders' files: numbered by day in the data folder, and never overwritten.</summary>
public static class PoolRecordManager
{
    public const string SummaryPrefix = "pool_warmup_info";

    public static string GetPath(string prefix, int index)
    {
        var day = FormattableString.Invariant($"{prefix}_{WallClock.Now:yyyyMMdd}");
        return Path.Combine(Application.DataPath, index > 0 ? $"{day}_{index}.csv" : $"{day}.csv");
    }

    public static void WriteRecord(string prefix, string content) => File.WriteAllText(GetPath(prefix, CountOf(prefix)), content);

    /// <summary>The file's content can be pasted into the pool's settings as the warm-up list.</summary>
    public static void WriteSummary(IEnumerable<PoolSetting.WarmUpInfo> warmUpInfos) =>
        WriteRecord(SummaryPrefix, GeneralSimpleJsonSerializer.SerializePretty(warmUpInfos.ToList()));

    public static List<PoolSetting.WarmUpInfo>? ReadLatestSummary()
    {
        var count = CountOf(SummaryPrefix);
        Debugger.Assert(count > 0, "생성된 프로파일이 하나도 없습니다. 레코더를 먼저 실행해주세요.");
        return count == 0
            ? null
            : SimpleJsonConverter.Deserialize<List<PoolSetting.WarmUpInfo>>(File.ReadAllText(GetPath(SummaryPrefix, count - 1)));
    }

    public static void ApplyLatestWarmUpInfo() => Pool.SetWarmUpInfosEditorOnly(ReadLatestSummary());

    /// <summary>For an asset editor; the game opens no folder.</summary>
    public static void OpenRecordSavedFolder()
    {
    }

    internal static void WriteTable(string prefix, string header, IEnumerable<FormattableString> lines) =>
        WriteRecord(prefix, lines.Select(FormattableString.Invariant).Prepend(header).Append("").Join(Environment.NewLine));

    static int CountOf(string prefix)
    {
        var count = 0;
        while (File.Exists(GetPath(prefix, count)))
        {
            count++;
        }

        return count;
    }
}
