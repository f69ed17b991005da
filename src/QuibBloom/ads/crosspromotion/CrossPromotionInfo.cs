using System.Text.RegularExpressions;

namespace QuibBloom;

/// <summary>One entry of the list file. All of it comes from a server.</summary>
public sealed partial class CrossPromotionInfo
{
    public string? repo_id;
    public string? asset_url;
    public string? store_url;
    public float cpi;
    public float cpm;
    public string? desc;

    /// <summary>The last segment of the asset's address; null unless that is a plain file name other than the list's.</summary>
    public string? FileName =>
        DesktopShell.IsWebLink(asset_url, out var link)
        && link.Segments[^1] is var name
        && PlainName().IsMatch(name)
        && !name.Equals(CrossPromotionManagerV2.ListFile, StringComparison.OrdinalIgnoreCase)
            ? name
            : null;

    [GeneratedRegex(@"^[A-Za-z0-9_][A-Za-z0-9_.-]{0,99}(?<!\.)\z")]
    private static partial Regex PlainName();
}

/// <summary>The list file: "video" is the main form, "banner" the lineup.</summary>
sealed class CrossPromotionList
{
    public CrossPromotionInfo?[]? video = null;
    public CrossPromotionInfo?[]? banner = null;
}
