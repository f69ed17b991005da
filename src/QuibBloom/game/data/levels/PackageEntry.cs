using System.Text.Json.Serialization;

namespace QuibBloom;

/// <summary>A row of the package list: an episode or event pack, with the name of its levels in their place.</summary>
[JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Disallow)]
public sealed class PackageEntry
{
    /// <summary>The treasure boxes that are drawn.</summary>
    public static readonly string[] Boxes = ["1", "2", "3"];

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

    /// <summary>An empty theme is none: the episode takes the next in turn.</summary>
    public string? FindFault() => theme != "" && !Enum.GetNames<Theme>().Contains(theme) ? $"the unknown theme '{theme}'"
        : !Boxes.Contains(boxState) ? $"the unknown boxState '{boxState}'"
        : unLockStarCount < 0 || unLockCoinCount < 0 ? "a count below 0"
        : null;
}
