using System.IO.Compression;

namespace QorvModule.Network;

/// <summary>Downloaded assets by name. A bundle travels as a zip archive and is never unpacked onto the disk.</summary>
public sealed class ContentBundle
{
    readonly Dictionary<string, byte[]> files = [];

    internal ContentBundle(byte[] archive)
    {
        using var zip = new ZipArchive(new MemoryStream(archive));
        var contents = new BoundedBuffer();
        foreach (var entry in zip.Entries.Where(entry => entry.Name.Length > 0))
        {
            var start = (int)contents.Length;
            using var stream = entry.Open();
            stream.CopyTo(contents);
            files[entry.FullName] = contents.GetBuffer()[start..(int)contents.Length];
        }
    }

    public IReadOnlyCollection<string> Names => files.Keys;

    public byte[]? LoadBytes(string name) => files.GetValueOrDefault(name);
}
