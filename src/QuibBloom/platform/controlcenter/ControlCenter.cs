using System.Globalization;
using System.Text.Json;
using QorvPlatform.DeepLink;

namespace Zintra;

/// <summary>
/// Fetches what the control-centre server holds for this device, its user-level word and its messages, at the start and
/// whenever the player returns. Without a host it does nothing at all.
/// </summary>
public static partial class ControlCenter
{
    public const string protocolVersion = "2.1";

    /// <summary>The build switch that lets a launch link set the user-level word. Any web page can send such a link.</summary>
    public const string AllowLinkSetting = "AllowUserLvFromLink";

    const string PushId = "fbmessage";

    /// <summary>Takes each new message. While nobody listens, messages are shown as alerts.</summary>
    public static event Action<Msg>? OnMessageArrived;

    /// <summary>Whether what it holds may be offered to whoever returns to an open window; the game may know better.</summary>
    public static Func<Task<bool>> MayAskOnReturn { get; set; } = () => Task.FromResult(true);

    public static Data? data { get; private set; }

    public static bool isDataDownLoading { get; private set; }

    /// <summary>Load phase: before the first scene.</summary>
    public static void OnRuntimeMethodLoad()
    {
        DeepLinkReceiver.CallIfActivated(OnDeepLink);
        Platform.OnCompleteInitialize += OnCompleteInitialize;
        Platform.OnEnterFromApplicationPause += OnEnterFromApplicationPause;
        FirebaseInitializer.OnMessageReceived += OnFIRMessageReceived;
    }

    public static async Task GetControlCenterInfo()
    {
        if (Servers.Url(Servers.ControlCenterHostKey, "/api/v1/profile?data=") is not { } url || !DeviceInfo.IsNetworkReachable)
        {
            return;
        }

        if (isDataDownLoading)
        {
            Debugger.Verbose("ControlCenter.GetControlCenterInfo::isDataDownLoading");
            return;
        }

        // The request carries the device's id, which does not leave the consent region.
        if (Platform.IsNeedTargetingAdsAgree())
        {
            Profile.SetUserLv(Profile.DEFAULT_USER_LV);
            EngineLog.Info("ControlCenter.GetControlCenterInfo::set default profile for eu");
            return;
        }

        isDataDownLoading = true;
        try
        {
            var reply = await ZintraRequest.GetAsync(url, CreateRequestParam());
            if (reply.Length > 0 && (data = ParseControlCenterInfo(reply)) is { } profile)
            {
                Profile.SetUserLv(profile.userLv);
                Array.ForEach(profile.message, InvokeMessageCallback);
            }
        }
        finally
        {
            isDataDownLoading = false;
        }
    }

    public static OrderedDictionary<string, string> CreateRequestParam() =>
        new() { ["protocolVer"] = protocolVersion, ["vid"] = Profile.VID };

    /// <returns>The reply with only the messages that are still to be offered, or null when it does not read.</returns>
    public static Data? ParseControlCenterInfo(string json)
    {
        Debugger.Assert(!string.IsNullOrEmpty(json), "ControlCenter.ParseControlCenterInfo - json is NullOrEmpty");
        try
        {
            if (SimpleJsonConverter.Deserialize<Data>(json) is { } reply)
            {
                ValidateMessage(reply);
                return reply;
            }

            Debugger.Assert(false, $"ControlCenter.ParseControlCenterInfo json parse fail : {json}");
        }
        catch (JsonException error)
        {
            Debugger.Error($"ControlCenter.ParseControlCenterInfo - JsonDeserializationException - {error.Message}");
        }

        return null;
    }

    public static void ValidateMessage(Data data) => data.message = Array.FindAll(data.message ?? [], IsToBeOffered);

    public static void InvokeMessageCallback(Msg msg) => EngineLog.Guard(OnMessageArrived ?? ShowAlert, msg);

    static bool IsToBeOffered(Msg? msg)
    {
        if (msg is not { HasContent: true, HasId: true })
        {
            var missing = msg is { HasContent: true } ? "idx" : "item or desc";
            Debugger.Assert(false, $"ControlCenter.ValidateMessage {missing} is null");
            return false;
        }

        if (IsUsed(msg))
        {
            Debugger.Verbose($"ControlCenter.ValidateMessage already use message - {msg.idx}");
            return false;
        }

        return !IsShown(msg);
    }

    static Task OnCompleteInitialize(IProgress<float>? progress)
    {
        var start = Time.Clock.GetTimestamp();
        GetControlCenterInfo().Forget();
        Debugger.Verbose($"ControlCenter.OnCompleteInitialize: END {Time.Clock.GetElapsedTime(start)}");
        return StartupSteps.Done(progress);
    }

    static void OnEnterFromApplicationPause() => AskAgain().Forget();

    static async Task AskAgain()
    {
        if (await MayAskOnReturn())
        {
            await GetControlCenterInfo();
        }
    }

    static void OnDeepLink(string host, IReadOnlyDictionary<string, string> queryParams)
    {
        if (!int.TryParse(queryParams.GetValueOrDefault("UserLv"), CultureInfo.InvariantCulture, out var userLv))
        {
            return;
        }

        if (!Configuration.Get(AllowLinkSetting, false))
        {
            Debugger.Warning($"ControlCenter.OnDeepLink ignores the link's UserLv: {AllowLinkSetting} is off");
            return;
        }

        Profile.SetUserLv(userLv);
        Debugger.Verbose($"ControlCenter.OnDeepLink userLv:{userLv}");
    }

    static void OnFIRMessageReceived(object? sender, FirebaseMessageArgs e)
    {
        Debugger.Verbose("ControlCenter::OnFIRMessageReceived - Message Received !!");
        var hasPairs = e.Data.Count > 0;
        var msg = new Msg
        {
            IsPush = true,
            idx = e.Data.GetValueOrDefault("idx", PushId),
            title = hasPairs ? e.Data.GetValueOrDefault("title") : e.NotificationTitle,
            desc = hasPairs ? e.Data.GetValueOrDefault("desc") : e.NotificationBody,
            source = e.Data.GetValueOrDefault("source"),
            item = e.Data.GetValueOrDefault("item"),
            amount = e.Data.GetValueOrDefault("amount"),
            url = e.Data.GetValueOrDefault("url"),
        };
        if (msg is { title.Length: > 0, desc.Length: > 0 })
        {
            InvokeMessageCallback(msg);
        }
    }
}
