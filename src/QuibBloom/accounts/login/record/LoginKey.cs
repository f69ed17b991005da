using System.Security.Cryptography;

namespace QorvPlatform.Aurik;

/// <summary>
/// The key of the stored login, in a file beside the saves that only its owner can read. That guards against other users of
/// the machine, not against the player's own programs.
/// </summary>
static class LoginKey
{
    public const string FileName = "login.key";

    const int Bytes = 32;

    static byte[]? known;

    static string KeyFile => Path.Combine(Application.DataPath, FileName);

    /// <returns>Null when there is no key, or none that can ever be used again.</returns>
    /// <exception cref="IOException">The file cannot be read now, which need not last.</exception>
    /// <exception cref="UnauthorizedAccessException">The same.</exception>
    public static byte[]? Find() => known ??= Path.Exists(KeyFile) && Unwrap(File.ReadAllBytes(KeyFile)) is { Length: Bytes } key
        ? key
        : null;

    public static byte[] FindOrCreate() => Find() ?? (known = Create());

    static byte[] Create()
    {
        var key = RandomNumberGenerator.GetBytes(Bytes);

        // Without a data folder the record lives in memory too.
        if (!Directory.Exists(Application.DataPath))
        {
            return key;
        }

        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        if (File.Exists(KeyFile))
        {
            File.Move(KeyFile, KeyFile + ".unreadable", overwrite: true);
        }

        // On the disk before anything is enciphered with it.
        using var file = new FileStream(KeyFile, options);
        file.Write(OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key);
        file.Flush(flushToDisk: true);
        return key;
    }

    static byte[]? Unwrap(byte[] stored)
    {
        try
        {
            return OperatingSystem.IsWindows() ? ProtectedData.Unprotect(stored, null, DataProtectionScope.CurrentUser) : stored;
        }
        catch (CryptographicException)
        {
            return null;
        }
    }
}
