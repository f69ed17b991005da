/*
 * Encrypts text to Base64 and back with a new AES object for each call, so no state is shared
 * between calls.
 */
using System.Security.Cryptography;
using System.Text;

namespace QorvPlatform.Core.Security;

/// <summary>AES-CBC between UTF-8 text and Base64. Key and vector are always the caller's.</summary>
public static class Cipher
{
    /// <summary>
    /// The key must have 16, 24 or 32 bytes and the vector 16.
    /// </summary>
    public static string Encrypt(string plainText, byte[] key, byte[] IV, PaddingMode padding = PaddingMode.PKCS7)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(plainText), IV, padding));
    }

    /// <summary>
    /// Needs the key, vector and padding used for encrypting.
    /// </summary>
    public static string Decrypt(string cipherText, byte[] key, byte[] IV, PaddingMode padding = PaddingMode.PKCS7)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(cipherText), IV, padding));
    }
}
