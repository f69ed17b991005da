namespace QuibBloom;

/// <summary>A row of the package list: an episode or event pack, with the name of its levels in their place.</summary>
public sealed class PackageEntry
{
    public const string LevelsSuffix = "_package";

    public string key = "";
    public string name = "";
    public int unLockStarCount;
    public int unLockCoinCount;
    public string theme = "";
    public string boxState = "";

    /// <summary>The name of the merged file, such as "Episode3_package"; its split folder is "episode3".</summary>
    public string levels = "";

    public int index;

    public string FolderName => levels.Replace(LevelsSuffix, "").ToLowerInvariant();
}
