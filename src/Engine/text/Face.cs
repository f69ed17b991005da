using System.Buffers.Binary;
using HarfBuzzSharp;
using SkiaSharp;

namespace Engine;

/// <summary>One font file: shapes text into glyphs and gives their outlines. Lengths are shares of the font size.</summary>
sealed class Face
{
    /// <summary>The size at which outlines are given.</summary>
    public const float PathSize = 256;

    readonly HarfBuzzSharp.Buffer buffer = new();
    readonly Font shaper;

    // The shaper reads it for as long as it lives.
    readonly SKData content;
    readonly SKFont outlines;
    readonly float unitsPerEm;

    public Face(string file)
    {
        // Not by its path, which on Windows would have to be spelt in the system's own code page.
        using var stream = File.OpenRead(file);
        content = SKData.Create(stream);
        using var blob = new Blob(content.Data, (int)content.Size, MemoryMode.ReadOnly);
        using var face = new HarfBuzzSharp.Face(blob, 0);
        if (face.GlyphCount == 0)
        {
            // The shaper takes any file, and draws nothing with it.
            throw new InvalidDataException($"{Path.GetFileName(file)} holds no letters.");
        }

        unitsPerEm = face.UnitsPerEm;
        shaper = new Font(face);
        shaper.SetFunctionsOpenType();
        outlines = new SKFont(SKTypeface.FromData(content), PathSize) { Hinting = SKFontHinting.None };
    }

    /// <summary>Throws unless every table that the file lists lies within it.</summary>
    public static void Verify(string file)
    {
        const int headLength = 12;
        const int entryLength = 16;
        using var reader = new BinaryReader(File.OpenRead(file));
        Span<byte> entry = stackalloc byte[entryLength];
        reader.ReadExactly(entry[..headLength]);
        for (var left = BinaryPrimitives.ReadUInt16BigEndian(entry[4..]); left > 0; left--)
        {
            reader.ReadExactly(entry);
            long start = BinaryPrimitives.ReadUInt32BigEndian(entry[8..]);
            if (start + BinaryPrimitives.ReadUInt32BigEndian(entry[12..]) > reader.BaseStream.Length)
            {
                throw new InvalidDataException($"{Path.GetFileName(file)} is cut short.");
            }
        }
    }

    public bool Has(int codePoint) => shaper.TryGetGlyph(codePoint, out _);

    public SKPath? Outline(ushort glyph) => outlines.GetGlyphPath(glyph);

    /// <summary>The glyphs come in the order of reading. The result is good until the next call.</summary>
    public void Shape(
        ReadOnlySpan<char> text, bool rightToLeft, List<(ushort Glyph, Vector2 Offset, float Advance, int Index)> result)
    {
        buffer.ClearContents();
        buffer.AddUtf16(text);
        buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer);
        if (rightToLeft)
        {
            buffer.Reverse();
        }

        var glyphs = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        result.Clear();
        for (var i = 0; i < glyphs.Length; i++)
        {
            var offset = new Vector2(places[i].XOffset, places[i].YOffset) / unitsPerEm;
            result.Add(((ushort)glyphs[i].Codepoint, offset, places[i].XAdvance / unitsPerEm, (int)glyphs[i].Cluster));
        }
    }
}
