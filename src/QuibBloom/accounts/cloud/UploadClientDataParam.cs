using System.Globalization;

namespace QorvPlatform.Mirrowen;

/// <summary>Names one record: a converter's key, and an episode's index or -1 for the converter's single object.</summary>
public readonly record struct UploadClientDataParam(string dataConverterKey, int index)
{
    /// <summary>Under which the record travels.</summary>
    public string DataKey =>
        index == DataObjectBase.SingleIndex ? dataConverterKey : FormattableString.Invariant($"{dataConverterKey}@{index}");

    /// <summary>This much can be told of any record, also of a kind whose index has another form.</summary>
    public static string ConverterKeyOf(string dataKey) => dataKey.Split('@')[0];

    /// <exception cref="FormatException">What stands behind the at sign is no number.</exception>
    public static UploadClientDataParam Parse(string dataKey) => dataKey.Split('@') switch
    {
        [var single] => new(single, DataObjectBase.SingleIndex),
        [var converter, var index, ..] => new(converter, int.Parse(index, CultureInfo.InvariantCulture)),
        _ => throw new FormatException(),
    };
}
