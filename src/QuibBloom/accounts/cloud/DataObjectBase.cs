namespace QorvPlatform.Mirrowen;

/// <summary>
/// A piece of the player's progress as it travels to and from the cloud. Its converter stamps where it belongs.
/// </summary>
public abstract class DataObjectBase
{
    /// <summary>The index of a converter's only object.</summary>
    public const int SingleIndex = -1;

    public string Key { get; set; } = "";

    public string ConverterKey { get; set; } = "";

    public int Index { get; set; } = SingleIndex;

    /// <summary>What <see cref="MirrowenHelper.Origin"/> was for whoever has sent it. One kind of record tells that for all.</summary>
    public virtual string? GetOrigin() => null;

    public abstract string ToJsonStr();

    /// <summary>Sending one in place of the other would change nothing for the player.</summary>
    public virtual bool HoldsTheSameAs(DataObjectBase other) => ToJsonStr() == other.ToJsonStr();
}
