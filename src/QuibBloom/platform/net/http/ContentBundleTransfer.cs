using System.Security.Cryptography;
using System.Text;

namespace QorvModule.Network;

/// <summary>The download of a bundle. With a version hash it is kept in the data folder and fetched only once.</summary>
sealed class ContentBundleTransfer(string url, UInt128? hash) : HttpTransfer(HttpMethod.Get, url)
{
    readonly string? cacheFile = hash is { } version ? CacheFile(url, version) : null;

    public ContentBundle? Bundle { get; private set; }

    protected override bool TryAnswerLocally()
    {
        try
        {
            Bundle = File.Exists(cacheFile) ? new ContentBundle(File.ReadAllBytes(cacheFile)) : null;
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Debugger.Warning($"A kept bundle does not read and is fetched again: {error.Message}");
        }

        return Bundle != null;
    }

    protected override void Process(byte[] body)
    {
        Bundle = new ContentBundle(body);
        if (cacheFile == null)
        {
            return;
        }

        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(cacheFile)!);
            File.WriteAllBytes(cacheFile, body);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Debugger.Warning($"A bundle could not be kept: {error.Message}");
        }
    }

    // Named by a digest, so that nothing in an address can choose the path.
    static string CacheFile(string url, UInt128 version)
    {
        var name = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(url)));
        return Path.Combine(Application.DataPath, "bundles", $"{name}-{version:x32}.zip");
    }
}
