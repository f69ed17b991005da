using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace QorvPlatform.Aurik;

/// <summary>The account's id and password, enciphered among the preferences, so that every wipe takes them along.</summary>
static class LoginRecord
{
    public const string Key = "AURIK_LOGIN_INFO";

    /// <summary>Where a record goes whose key is lost, in case that turns up again.</summary>
    public const string SetAsideKey = "AURIK_LOGIN_INFO_UNREADABLE";

    const int NonceBytes = 12;
    const int TagBytes = 16;

    /// <summary>After a <see cref="Load"/> that gave nothing: there is an account, but its key is out of reach for now.</summary>
    public static bool Exists => Preferences.HasKey(Key);

    public static AurikHelper.LoginInfo? Load()
    {
        if (!Exists)
        {
            return null;
        }

        var stored = Preferences.GetString(Key);
        try
        {
            // Earlier installations kept the JSON in the clear.
            var isClear = stored.StartsWith('{');
            var info = SimpleJsonConverter.Deserialize<AurikHelper.LoginInfo>(isClear ? stored : Decipher(stored))
                ?? throw new JsonException();
            if (isClear)
            {
                Save(info);
            }

            return info;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Debugger.Warning($"The key of the stored login cannot be read: {error.Message}");
        }
        catch (Exception error) when (error is CryptographicException or FormatException or JsonException)
        {
            Debugger.Warning("The stored login cannot be deciphered any more and is set aside.");
            Preferences.SetString(SetAsideKey, stored.StartsWith('{') ? "" : stored);
            Preferences.DeleteKey(Key);
            Preferences.Save();
        }

        return null;
    }

    public static void Save(AurikHelper.LoginInfo info)
    {
        var plain = Encoding.UTF8.GetBytes(SimpleJsonConverter.Serialize(info));
        var nonce = RandomNumberGenerator.GetBytes(NonceBytes);
        var tag = new byte[TagBytes];
        var cipher = new byte[plain.Length];
        using var aes = new AesGcm(LoginKey.FindOrCreate(), TagBytes);
        aes.Encrypt(nonce, plain, cipher, tag);
        PreferenceUtil.SetAndSave(Key, Convert.ToBase64String([.. nonce, .. tag, .. cipher]));
    }

    static string Decipher(string stored)
    {
        var bytes = Convert.FromBase64String(stored).AsSpan();
        if (LoginKey.Find() is not { } key || bytes.Length < NonceBytes + TagBytes)
        {
            throw new CryptographicException();
        }

        var cipher = bytes[(NonceBytes + TagBytes)..];
        var plain = new byte[cipher.Length];
        using var aes = new AesGcm(key, TagBytes);
        aes.Decrypt(bytes[..NonceBytes], cipher, bytes.Slice(NonceBytes, TagBytes), plain);
        return Encoding.UTF8.GetString(plain);
    }
}
