/*
 * Answers device queries on the spot from two sources, the host's plugin and its system services.
 * What depends on the store or the runtime is checked with ApplicationUtil first. The vendor id
 * takes the longest path: DeviceIds.Stable prefers the stored id and otherwise calls
 * DeviceAdvertiserIdentifier, which reads the store's id and turns failures into "empty";
 * DeviceIds then stores that id or a random one, and the result is hashed.
 */
namespace Zintra.Native;

/// <summary>The device as an Android phone is one. This file holds what it answers on the spot.</summary>
public sealed partial class AndroidExt(AndroidHost host) : NativeInterfaceBase
{
    /// <summary>
    /// Empty until the system has named a country or a language; after that the value is kept.
    /// </summary>
    string locale = "";

    IAndroidPlugin Plugin => host.Plugin;

    // No log line here: the log itself asks for the country before it forwards anything.
    public override string GetCurrentLocaleID()
    {
        if (!ApplicationUtil.IsRuntimeAndroid)
        {
            return base.GetCurrentLocaleID();
        }

        if (locale.Length == 0)
        {
            // The country wins and the language stands in for it: no country and language "de"
            // give "de". With neither, the result is empty and the system is asked again next
            // time.
            locale = host.System.Country is { Length: > 0 } country ? country : host.System.Language ?? "";
        }

        return locale;
    }

    public override int GetBundleVersionCode() => Plugin.GetBundleVersionCode();

    public override int GetAndroidAPILevel() => host.System.ApiLevel;

    public override string VendorIdentifier()
    {
        // Passed as a function, not a value, so the advertising id is read only when the stored id
        // is missing or unusable.
        var id = DeviceIds.Stable(DeviceAdvertiserIdentifier);
        if (id.Length == 0)
        {
            Debugger.Warning("AndroidExt::VendorIdentifier - ADID not found using UUID");
            // Used for this answer but not stored under the device id's key, so the next call
            // looks for an advertising id again.
            id = Profile.UUID;
        }

        return DeviceIds.ToVendorId(id);
    }

    /// <summary>The store's advertising id, or "empty". It goes no further than the vendor id's hash.</summary>
    public string DeviceAdvertiserIdentifier()
    {
        try
        {
            var id = ReadAdvertisingId();
            // An id of zeros is shared by many devices. Throwing sends it down the same path as a
            // failed read, to one warning and the answer "empty".
            return id != DeviceIds.ZeroId
                ? id
                : throw new InvalidOperationException("AdvertiserIdentifier : advertising_id is default value");
        }
        catch (Exception error)
        {
            EngineLog.Warning($"AndroidExt.AdvertiserIdentifier fail : {error.Message}");
            return EmptyId;
        }
    }

    public override Vector2 GetContentSize() => host.System.RootViewSize;

    public override Vector2 GetDeviceSize()
    {
        var (x, y) = Plugin.GetDeviceSize();
        return new Vector2(x, y);
    }

    public override bool CanOpenURL(string url) => Plugin.CanOpenURL(url);

    public override void OpenURL(string url) => Plugin.OpenURL(url);

    /// <summary>
    /// Only the two known stores are served; on any other the call does nothing.
    /// </summary>
    public override void OpenStore(string appid)
    {
        if (ApplicationUtil.IsRuntimeGoogleStore)
        {
            Plugin.OpenStore(appid);
        }
        else if (ApplicationUtil.IsRuntimeAmazonStore)
        {
            host.System.OpenUrl($"amzn://apps/android?p={appid}");
        }
    }

    /// <summary>
    /// Has no review page of its own to open, so the player lands on the game's store page.
    /// </summary>
    public override void OpenReviewPage(string appid) => OpenStore(appid);

    /// <summary>
    /// Replaces the base's desktop link with an error line; no page opens.
    /// </summary>
    public override void ShowWebPage(string url) => EngineLog.Error("ShowWebPage need Native Module Installed");

    public override bool HasCamera()
    {
        var count = host.System.NumberOfCameras;
        EngineLog.Info($"AndroidExt.Camera.getNumberOfCameras : {count}");
        return count > 0;
    }

    /// <summary>
    /// Returns the plugin's code as it is, for comparison with PermissionRequestable and
    /// PermissionGranted.
    /// </summary>
    public override int HasPermission(string permission)
    {
        Debugger.Verbose($"AndroidExt.HasPermission: {permission}");
        return Plugin.HasPermission(permission);
    }

    public override float GetUsedMemoryByMegabytes() => Plugin.getPSS();

    public override string GetWebViewVersion() => Plugin.GetWebViewVersion();

    public bool HasSystemFeature(string feature)
    {
        var hasFeature = host.System.HasSystemFeature(feature);
        EngineLog.Info($"AndroidExt.hasSystemFeature for {feature} returned {hasFeature}");
        return hasFeature;
    }

    public int GetMediaVolume() => Plugin.GetMediaVolume();

    public void SetMediaVolume(int volume) => Plugin.SetMediaVolume(volume);

    public void MakePlusOneButton(string url, int annotation, int size, int x, int y)
    {
        if (ApplicationUtil.IsRuntimeAndroid)
        {
            Plugin.makePlusOneButton(url, annotation, size, x, y);
        }
    }

    public void RemovePlusOneButton()
    {
        if (ApplicationUtil.IsRuntimeAndroid)
        {
            Plugin.removePlusOneButton();
        }
    }

    /// <summary>
    /// Throws when a store has no id to give, so call it through DeviceAdvertiserIdentifier, which
    /// catches that.
    /// </summary>
    string ReadAdvertisingId()
    {
        if (ApplicationUtil.IsRuntimeGoogleStore)
        {
            return host.System.GetAdvertisingId() ?? throw new InvalidOperationException("AdInfo is null");
        }

        if (ApplicationUtil.IsRuntimeAmazonStore)
        {
            return host.System.GetSecureSetting("advertising_id") is { Length: > 0 } id
                ? id
                : throw new InvalidOperationException("AdvertiserIdentifier : advertising_id is null");
        }

        // Being on neither store is no failure: "empty" is returned without an exception, and so
        // without a warning in the log.
        return EmptyId;
    }
}
