using System.Buffers.Binary;
using System.Text;
using SkiaSharp;

namespace Look;

/// <summary>The program's icon as Windows and macOS want it: one file with a PNG for each size.</summary>
static class IconFiles
{
    // Macs leave a rim around an icon, and their format has a name for each size.
    const float MacMargin = 0.09f;

    static readonly int[] WindowsSizes = [16, 24, 32, 48, 64, 256];
    static readonly (string Name, int Size)[] MacSizes =
        [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512)];

    public static void Write(Art art, string folder)
    {
        File.WriteAllBytes(Path.Combine(folder, "icon.ico"), ForWindows(art));
        File.WriteAllBytes(Path.Combine(folder, "icon.icns"), ForMac(art));
    }

    static byte[] ForWindows(Art art)
    {
        const int headerLength = 6;
        const int entryLength = 16;
        const short typeIcon = 1;
        var pictures = WindowsSizes.Select(size => (Size: size, Png: Encode(art, size, 0))).ToList();
        using var file = new BinaryWriter(new MemoryStream());
        file.Write((short)0);
        file.Write(typeIcon);
        file.Write((short)pictures.Count);
        var place = headerLength + entryLength * pictures.Count;
        foreach (var (size, png) in pictures)
        {
            // 256 is written as 0. Then come no palette, one plane and 32 bits a pixel.
            file.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);
            file.Write(png.Length);
            file.Write(place);
            place += png.Length;
        }

        pictures.ForEach(picture => file.Write(picture.Png));
        return ((MemoryStream)file.BaseStream).ToArray();
    }

    static byte[] ForMac(Art art)
    {
        var parts = MacSizes.Select(kind => Part(kind.Name, Encode(art, kind.Size, MacMargin)));
        return Part("icns", [.. parts.SelectMany(part => part)]);
    }

    static byte[] Part(string name, byte[] content)
    {
        const int headerLength = 8;
        var length = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(length, headerLength + content.Length);
        return [.. Encoding.ASCII.GetBytes(name), .. length, .. content];
    }

    static byte[] Encode(Art art, int size, float margin)
    {
        using var picture = art.Paint(size, margin);
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
