namespace QorvModule.ZNPool;

/// <summary>What the pool knows before it is first asked.</summary>
public sealed class PoolSetting
{
    public const string AssetName = "ZNPoolSetting";

    /// <summary>The names of templates that are registered at once.</summary>
    public string?[] templates = [];

    /// <summary>The folder of templates in which an item is looked for first.</summary>
    public string templatePath = "";

    public List<WarmUpInfo> warmUpInfos = [];

    /// <summary>How many copies of an item are made ahead of play.</summary>
    public sealed record WarmUpInfo(string itemName, int count);
}
