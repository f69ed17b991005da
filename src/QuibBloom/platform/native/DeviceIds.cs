using System.Security.Cryptography;
using System.Text;
using Zintra.Native;

namespace QorvPlatform;

/// <summary>The id by which this device is known from run to run.</summary>
internal static class DeviceIds
{
    public const string Key = "DeviceUniqueId";

    /// <summary>What Android answers when the player has opted out of tracking.</summary>
    public const string ZeroId = "00000000-0000-0000-0000-000000000000";

    public static string NewRandom() => $"{Guid.NewGuid()}_GUID";

    /// <summary>The stored id, replaced first when it is one that many devices would share.</summary>
    public static string Stable(Func<string> advertisingId) =>
        Preferences.GetString(Key) is not ("" or NativeInterfaceBase.EmptyId or ZeroId) and var id ? id : Keep(advertisingId());

    public static string Keep(string advertisingId)
    {
        var id = advertisingId == NativeInterfaceBase.EmptyId ? NewRandom() : advertisingId;
        PreferenceUtil.SetAndSave(Key, id);
        return id;
    }

    public static string ToVendorId(string id) => Convert.ToHexStringLower(MD5.HashData(Encoding.ASCII.GetBytes(id)));
}
