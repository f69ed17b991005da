/*
 * Packs text into gzip bytes and back in memory; HttpTransfer also calls Unpack directly for gzip
 * replies.
 */
using System.IO.Compression;
using System.Text;

namespace QorvModule.Network;

/// <summary>Gzip over UTF-8 text.</summary>
public static class GZipCompressor
{
    public static byte[] Compress(string str)
    {
        var packed = new MemoryStream();
        // Disposed before ToArray, since closing writes the final block and trailer.
        using (var gzip = new GZipStream(packed, CompressionMode.Compress))
        {
            gzip.Write(Encoding.UTF8.GetBytes(str));
        }

        return packed.ToArray();
    }

    public static string Decompress(byte[] cmpData) => Encoding.UTF8.GetString(Unpack(cmpData));

    internal static byte[] Unpack(byte[] packed)
    {
        using var gzip = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
        // Throws InvalidDataException once the output would pass 33554432 bytes.
        var plain = new BoundedBuffer();
        gzip.CopyTo(plain);
        return plain.ToArray();
    }
}
