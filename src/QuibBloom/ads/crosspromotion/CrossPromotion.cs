using System.Globalization;
using System.Text.RegularExpressions;

namespace QuibBloom;

/// <summary>One promoted game: it reports that it was seen, and opens its store page.</summary>
public sealed partial class CrossPromotion
{
    // The list names the game, but never the address that opens.
    const string StorePage = "https://play.google.com/store/apps/details?id=";

    readonly Art[] frames;
    Dictionary<string, string>? info;

    /// <exception cref="InvalidDataException">The entry's store address holds no app id.</exception>
    public CrossPromotion(CrossPromotionInfo entry, Art[] frames)
    {
        this.frames = frames;
        Repo_id = entry.repo_id ?? "";
        Desc = entry.desc ?? "";
        CPI = entry.cpi;
        CPM = entry.cpm;
        FileName = entry.FileName ?? "";
        Store_Url = entry.store_url ?? "";
        App_id = AppIdIn(Store_Url) ?? throw new InvalidDataException("A store address holds no app id.");
    }

    /// <summary>This game's own id.</summary>
    public static string Af_siteid => $"com.{PlatformContext.ConfigurationTable.pubid}.go.{PlatformContext.AppID}";

    public string App_id { get; }
    public string Store_Url { get; }
    public string Repo_id { get; }
    public string Desc { get; }
    public float CPI { get; }
    public float CPM { get; }
    public string FileName { get; }
    public string Af_ad => Path.GetFileNameWithoutExtension(FileName);
    public string Zone { get; set; } = "";
    public bool IsImpressed { get; private set; }

    public static string GetDigitString(string str) => string.Concat(str.Where(char.IsDigit));

    /// <summary>From the last "com." to the last "&amp;" or the end; null unless that is made of an id's characters.</summary>
    public static string? AppIdIn(string storeUrl)
    {
        var start = storeUrl.LastIndexOf("com.", StringComparison.Ordinal);
        var end = storeUrl.Contains('&') ? storeUrl.LastIndexOf('&') : storeUrl.Length;
        return start >= 0 && end > start && AppId().IsMatch(storeUrl[start..end]) ? storeUrl[start..end] : null;
    }

    /// <summary>Its picture, which plays wherever it is put.</summary>
    public Flipbook PlayVideo() => new(frames);

    public Dictionary<string, string> UpdateInfo()
    {
        info ??= new() { ["appid"] = "", ["af_siteid"] = Af_siteid };
        info["appid"] = App_id;
        info["af_ad"] = Af_ad;
        info["af_cost_value"] = CPI.ToString(CultureInfo.InvariantCulture);
        info["c"] = Zone;
        return info;
    }

    public void Impress()
    {
        IsImpressed = true;
        Debugger.Verbose($"Impress {App_id}");
        AppsFlyerCustomSender.SendCPImpressionEvent(UpdateInfo());
    }

    public void OnClick()
    {
        Debugger.Verbose($"OnClick {App_id}");
        AdManager.Instance.SkipInterstitialOnce();
        AppsFlyerCustomSender.SendCPClickEvent(info ?? UpdateInfo());
        NativeInterface.OpenStore(Brimwell.HasStorePage ? App_id : StorePage + App_id);
    }

    public void Stop() => IsImpressed = false;

    [GeneratedRegex(@"^[A-Za-z0-9._]+\z")]
    private static partial Regex AppId();
}
