using System.Runtime.CompilerServices;

namespace QorvPlatform.Mirrowen;

/// <summary>The cloud save. This file holds who the device is, how far it has come, and when it is ready.</summary>
public static partial class MirrowenHelper
{
    const string DeviceIdKey = "DSH_DEVICE_ID";
    const string LastUpdatedAtKey = "MIRROWEN_LAST_UPDATED_AT";
    const string SharedProgressKey = "MIRROWEN_SHARED_PROGRESS";
    const string TakeoversKey = "MIRROWEN_TAKEOVERS";
    const string None = "NONE";

    public static string DeviceId
    {
        get => Preferences.GetString(DeviceIdKey, None);
        set => PreferenceUtil.SetAndSave(DeviceIdKey, value);
    }

    /// <summary>The server's stamp of the data that this device last sent or took.</summary>
    public static string LastUpdatedAt
    {
        get => Preferences.GetString(LastUpdatedAtKey, None);
        set
        {
            Debugger.Verbose($"--------- Mirrowen :: set LastUpdatedAt : {value}");
            PreferenceUtil.SetAndSave(LastUpdatedAtKey, value);
        }
    }

    /// <summary>
    /// The player's progress when device and account last held the same. Empty before that, and after damage: what is missing then was
    /// not spent.
    /// </summary>
    public static string SharedProgress => LastUpdatedAt == None ? "" : Preferences.GetString(SharedProgressKey);

    /// <summary>Rises when this device takes the account over. As long as it stays the same, no other has had it.</summary>
    public static int Takeovers => Preferences.GetInt(TakeoversKey);

    /// <summary>A sync after a login has run, however it ended.</summary>
    public static bool IsSyncInitialized { get; set; }

    public static bool IsReadyToSync => AurikHelper.IsReady && IsDataObjectReady;

    public static IDataConflictResolver? DataConflictResolver { get; private set; }

    /// <summary>The player has signed in, so that progress is kept online.</summary>
    public static bool IsAllowed => AurikHelper.IsSocialLoggedIn || MirrowenConfig.UseAnonymousSync;

    /// <summary>Load phase: after the assemblies.</summary>
    public static void Init()
    {
        if (DeviceId == None)
        {
            DeviceId = $"{Guid.NewGuid()}_DEVICEID";
        }

        // Damage may have taken the marks of what is unsent, and an earlier version kept none of single records. Only comparing
        // device and account anew then tells the difference.
        if (Preferences.Damage != SaveDamage.None || Preferences.GetInt(UnsentKey) == 1)
        {
            LastUpdatedAt = None;
        }

        unsent = ReadUnsent();
        Gate = UploadGate.NotSynced;
        AurikHelper.OnCompleteSocialLogin += FollowLogin;
    }

    public static void SetDataConflictResolver(IDataConflictResolver? resolver)
    {
        Debugger.Assert(resolver != null, "MirrowenHelper.SetDataConflictResolver resolver is null");
        DataConflictResolver = resolver;
    }

    public static Task<bool> WaitUntilReadyToSync() => BoundedWait.Until(
        () => IsReadyToSync,
        MirrowenConfig.TimeOutSec,
        "Mirowen :: WaitUntilReadyToSync",
        "--------------------- Mirrowen :: WaitUnitlReadyToSync : timeout !!");

    public static async Task<bool> WaitUntilReadyToResolveConflict()
    {
        var resolver = DataConflictResolver;
        Debugger.Assert(resolver != null, "MirrowenHelper.WaitUntilReadyToResolveConflict dataConflictResolver is null");
        return resolver != null && await BoundedWait.Until(
            () => resolver.IsReadyToResolve,
            MirrowenConfig.TimeOutSec,
            "Mirowen :: WaitUntilReadyToResolveConflict",
            "--------------------- Mirrowen :: WaitUnitlReadyToResolve : timeout !!");
    }

    public static Task<LoadDataIfNotEqualResult?> LoadDataIfNotEqual(string? sessionKey, string lastUpdatedAt)
    {
        AssertGiven(sessionKey);
        AssertGiven(lastUpdatedAt);
        var param = new LoadDataIfNotEqualParam(DeviceId, lastUpdatedAt, GetAllDataKeyCounts());
        Debugger.Verbose($"------ Mirrowen :: LoadDataIfNotEqualParam : deviceId : {param.deviceId}"
            + $" / lastUpdatedAt : {lastUpdatedAt} / keyCounts : {param.keyCounts}");
        return Backend.LoadDataIfNotEqual(sessionKey, param);
    }

    /// <summary>Makes this the one device that may write to the account.</summary>
    public static Task<UpdateDeviceIdResult?> UpdateDeviceId() => UpdateDeviceId(AurikHelper.SessionKey);

    static Task<UpdateDeviceIdResult?> UpdateDeviceId(string? sessionKey)
    {
        // Also without an answer it may have been done.
        Preferences.SetInt(TakeoversKey, Takeovers + 1);
        return Backend.UpdateDeviceId(sessionKey, new(DeviceId));
    }

    static bool CheckAllowed()
    {
        if (!IsAllowed)
        {
            Debugger.Verbose("MirrowenHelper :: if you want sync, you'll need a social login");
        }

        return IsAllowed;
    }

    // A reply without a stamp keeps the old one, so that the next sync compares again.
    static void StoreStamp(string? lastUpdatedAt)
    {
        if (!string.IsNullOrEmpty(lastUpdatedAt))
        {
            LastUpdatedAt = lastUpdatedAt;
        }
    }

    static void AssertGiven(
        string? value,
        [CallerArgumentExpression(nameof(value))] string name = "",
        [CallerMemberName] string operation = "") =>
        Debugger.Assert(!string.IsNullOrEmpty(value), $"MirrowenHelper.{operation} {name} is null or empty");
}
