/*
 * Brings the promotions from the server to local files and hands them over for display. Start runs
 * Load, which gets the list through RequestList, has Fetch download and read the pictures, and
 * adds the promotions only when both groups are complete. An expected failure on the way is logged
 * and leaves nothing added. Downloads run one after another, which Store needs because they share
 * one temporary file.
 */
using System.Globalization;
using System.Text.Json;

namespace QuibBloom;

// The list is fetched once a day, and each picture once.
public sealed partial class CrossPromotionManagerV2
{
    public const string ListFile = "cpinfo.json";
    public const string FormatVersion = "2";

    const string CP_REQUEST_DATE_KEY = "CP_REQUEST_2";
    const int LongestLineup = 10;
    const float DownloadSeconds = 60;

    public string LocalDirPath { get; } = Path.Combine(Application.DataPath, "CrossPromotion");

    /// <summary>The start-up, which ends whether or not it leaves anything to show.</summary>
    public Task Loading { get; private set; } = new TaskCompletionSource().Task;

    public string CP_REQUSET_DATE
    {
        get => Preferences.GetString(CP_REQUEST_DATE_KEY, "");
        set
        {
            Preferences.SetString(CP_REQUEST_DATE_KEY, value);
            Preferences.Save();
        }
    }

    public string GetLocalFilePath(string filename) => Path.Combine(LocalDirPath, filename);

    protected override void Start()
    {
        // Until this line Loading is a task that does not end, so code that waits for it must read
        // it after Start.
        Loading = Load();
        Loading.Forget();
    }

    async Task Load()
    {
        if (ApplicationUtil.IsAmazonStore || !DeviceInfo.IsNetworkReachable)
        {
            Debugger.Verbose(ApplicationUtil.IsAmazonStore
                ? "CrossPromotionManager : Can't use in AmazonStore"
                : "CrossPromotionManager : Error. Check internet connection!");
            return;
        }

        try
        {
            if (await RequestList() is { } list)
            {
                // Both groups are fetched before either is added: one unfit entry throws
                // InvalidDataException, and then neither form gets anything.
                var main = await Fetch(list.video, 1);
                var lineup = await Fetch(list.banner, LongestLineup);
                main.ForEach(AddMain);
                lineup.ForEach(AddToLineup);
                IsInitialized = true;
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Debugger.Warning($"CrossPromotionManager : {error.Message}");
        }
    }

    async Task<CrossPromotionList?> RequestList()
    {
        const string where = "CrossPromotionManager.CoRequestCrossPromotionInfo";
        var country = Uri.EscapeDataString(NativeInterface.GetCurrentLocaleID().ToLowerInvariant());
        var url = Servers.Url(HostKey, $"/api/v1/data?appid={CrossPromotion.Af_siteid}&geo={country}&fv={FormatVersion}")!;
        Debugger.Verbose($"{where} - requestUrl : {url}");
        // The invariant culture keeps the text the same when the language changes, which would
        // otherwise look like a new day.
        var today = Time.Clock.GetLocalNow().Date.ToString(CultureInfo.InvariantCulture);
        if (today != CP_REQUSET_DATE)
        {
            // A download that fails waits for tomorrow too.
            CP_REQUSET_DATE = today;
            // A network error throws past the reading below, so this start shows nothing; the next
            // one that day skips the download and reads any list already on disk. An error status
            // does not throw, and an older list is read straight away.
            await Download(ListFile, url, overwrites: true);
        }

        try
        {
            var text = await Frame.InBackground(() => File.ReadAllText(GetLocalFilePath(ListFile)));
            return SimpleJsonConverter.Deserialize<CrossPromotionList>(text);
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException or JsonException)
        {
            // Load does not catch JsonException, so a malformed list has to be dealt with here.
            Debugger.Warning($"{(error is JsonException ? "JsonDeserializationExceptio" : "FileNotFoundException")} at {where}");
            return null;
        }
    }

    async Task<List<CrossPromotion>> Fetch(CrossPromotionInfo?[]? entries, int most)
    {
        List<CrossPromotion> promotions = [];
        foreach (var entry in (entries ?? []).Take(most))
        {
            // An entry that is null, or whose address gives no plain file name, ends the whole
            // fetch. Past this line the entry and its address are known to be set, and the file
            // lies directly in LocalDirPath.
            var name = entry?.FileName ?? throw new InvalidDataException("An asset's address does not end in a plain file name.");
            await Download(name, entry.asset_url!, overwrites: false);
            var file = GetLocalFilePath(name);
            promotions.Add(new CrossPromotion(entry, await Frame.InBackground(() => Flipbook.Read(file))));
        }

        return promotions;
    }

    async Task Download(string name, string url, bool overwrites)
    {
        var file = GetLocalFilePath(name);
        if (!overwrites && File.Exists(file))
        {
            Debugger.Verbose($"{name} already exsists!");
            return;
        }

        Debugger.Verbose($"CoDownloadFile... {name}");
        var request = new HttpTransfer(HttpMethod.Get, url);
        await request.SendAsync(DownloadSeconds);
        if (request.Error.isNetworkError)
        {
            throw new IOException(request.Error.text);
        }

        // An error page must not be kept: no asset is ever fetched twice.
        if (request.Status is >= 200 and < 300)
        {
            await Frame.InBackground(() => Store(file, request.Bytes));
            Debugger.Verbose($"Download Complete...{name}");
        }
    }

    string Store(string file, byte[] bytes)
    {
        // No asset's name starts with a dot.
        var unfinished = GetLocalFilePath(".download");
        Directory.CreateDirectory(LocalDirPath);
        // Writing under the temporary name first keeps a write cut short from leaving a partial
        // file under the final name, which the File.Exists test in Download would take for a
        // finished picture.
        File.WriteAllBytes(unfinished, bytes);
        File.Move(unfinished, file, overwrite: true);
        return file;
    }
}
