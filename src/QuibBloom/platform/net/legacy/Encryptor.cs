using System.Security.Cryptography;
using System.Text;
using QorvPlatform.Core.Security;

namespace Zintra;

/// <summary>The control centre's cipher: AES-128-CBC as Base64. The server fixes that the key is the vector too.</summary>
public static class Encryptor
{
    /// <summary>The build switch with the 16 characters that the server shares. The game ships without one.</summary>
    public const string KeySetting = "RequestCipherKey";

    const int BlockBytes = 16;

    public static bool HasKey => Encoding.UTF8.GetByteCount(Configuration.Get(KeySetting, "") ?? "") == BlockBytes;

    static byte[] Key => Encoding.UTF8.GetBytes(Configuration.Get(KeySetting, "") ?? "") is { Length: BlockBytes } key
        ? key
        : throw new CryptographicException($"The setting {KeySetting} must hold {BlockBytes} characters.");

    public static string Encrypt(string s) => Encrypt(s, Key, Key);

    public static string Decrypt(string s) => Decrypt(s, Key, Key);

    public static string Encrypt(string s, byte[] key, byte[] IV) =>
        Cipher.Encrypt(new string(PKCS7_Pad(s)), key, IV, PaddingMode.None);

    public static string Decrypt(string s, byte[] key, byte[] IV) =>
        PKCS7_UnPad(Cipher.Decrypt(s, key, IV, PaddingMode.None).ToCharArray());

    /// <summary>Counts the UTF-8 bytes, which are what is enciphered; each padding character is one more.</summary>
    public static char[] PKCS7_Pad(string val)
    {
        var count = BlockBytes - Encoding.UTF8.GetByteCount(val) % BlockBytes;
        return [.. val, .. Enumerable.Repeat((char)count, count)];
    }

    public static string PKCS7_UnPad(char[] val)
    {
        var count = val.Length > 0 ? val[^1] : 0;
        if (count is < 1 or > BlockBytes || count > val.Length)
        {
            throw new CryptographicException("The text does not end in padding.");
        }

        Debugger.Assert(Encoding.UTF8.GetByteCount(val) % BlockBytes == 0);
        return new string(val, 0, val.Length - count);
    }

    /// <summary>Hides a text from a glance, no more: the low byte of each character XOR the key's.</summary>
    public static string EncodeWithKey(string text, string key) =>
        Convert.ToBase64String([.. text.Select((letter, i) => (byte)(letter ^ key[i % key.Length]))]);
}
