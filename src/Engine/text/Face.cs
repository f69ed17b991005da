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
    readonly SKFont outlines;
    readonly float unitsPerEm;

    public Face(string file)
    {
        using var blob = Blob.FromFile(file);
        using var face = new HarfBuzzSharp.Face(blob, 0);
        unitsPerEm = face.UnitsPerEm;
        shaper = new Font(face);
        shaper.SetFunctionsOpenType();
        outlines = new SKFont(SKTypeface.FromFile(file), PathSize) { Hinting = SKFontHinting.None };
    }

    public bool Has(int codePoint) => shaper.TryGetGlyph(codePoint, out _);

    public SKPath? Outline(ushort glyph) => outlines.GetGlyphPath(glyph);

    /// <summary>The result is good until the next call.</summary>
    public void Shape(ReadOnlySpan<char> text, List<(ushort Glyph, Vector2 Offset, float Advance, int Index)> result)
    {
        buffer.ClearContents();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer);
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
