namespace Engine;

/// <summary>
/// Text in any script of the shipped fonts. It is centred on the object, or starts or ends there when aligned left or right.
/// Tags: color=#rrggbb, size=80%, u, link="id".
/// </summary>
public class Label(string text, TextStyle style) : SceneObject
{
    const float CapitalHeight = 0.65f;
    const float ShrinkStep = 0.95f;

    readonly TextLayout layout = new();
    Setting setting = new(text, style, TextAlign.Center, float.MaxValue, float.MaxValue, false, true);
    Setting? laidOut;
    Vector2[]? caretPlaces;
    float fittedSize;
    float lastPixels;
    int glyphSize;

    public string Text { get => setting.Text; set => setting = setting with { Text = value ?? "" }; }
    public TextStyle Style { get => setting.Style; set => setting = setting with { Style = value }; }
    public TextAlign Align { get => setting.Align; set => setting = setting with { Align = value }; }

    /// <summary>Text that would be wider breaks into lines if it <see cref="Wraps"/>, and shrinks otherwise.</summary>
    public float MaxWidth { get => setting.MaxWidth; set => setting = setting with { MaxWidth = value }; }

    /// <summary>Text that would be higher shrinks.</summary>
    public float MaxHeight { get => setting.MaxHeight; set => setting = setting with { MaxHeight = value }; }

    public bool Wraps { get => setting.Wraps; set => setting = setting with { Wraps = value }; }

    /// <summary>Switch this off for text that comes from outside the game, so that it cannot carry tags.</summary>
    public bool Rich { get => setting.Rich; set => setting = setting with { Rich = value }; }

    /// <summary>Keeps its size whatever the text: an endless word breaks, and what has no room gives way to three dots.</summary>
    public bool Cuts { get => setting.Cuts; set => setting = setting with { Cuts = value }; }

    /// <summary>Which height of the text lies on the object's position: 0 its bottom, 1 its top.</summary>
    public float PivotY { get; set; } = 0.5f;

    public override Rect Bounds => Rect.Pivoted(Layout().Size * fittedSize, new((int)Align / 2f, PivotY));

    /// <summary>For what a player or a server wrote: no tags, aligned left, and cut after so many lines of that width.</summary>
    public static Label Plain(string text, TextStyle style, float maxWidth, int lines = 1) => new(text, style)
    {
        Rich = false,
        Cuts = true,
        Align = TextAlign.Left,
        Wraps = lines > 1,
        MaxWidth = maxWidth,
        MaxHeight = (lines + 0.5f) * style.Size * style.LineHeight,
    };

    /// <summary>The middle of a caret before that index, in the label's own space. For a text without tags.</summary>
    public Vector2 CaretPlace(int index)
    {
        var bounds = Bounds;
        caretPlaces ??= layout.CaretPlaces(Text.Length, Style.LineHeight);
        return new Vector2(bounds.Left, bounds.Top) + caretPlaces[Math.Clamp(index, 0, Text.Length)] * fittedSize;
    }

    /// <summary>The id of the link at a point of the world, or null.</summary>
    public string? LinkAt(Vector2 world)
    {
        var bounds = Bounds;
        var point = (ToLocal(world) - new Vector2(bounds.Left, bounds.Top)) / fittedSize;
        foreach (var letter in layout.Letters)
        {
            var cell = new Rect(letter.Pen.X, letter.Pen.Y - 0.3f, letter.Pen.X + letter.Advance, letter.Pen.Y + 0.9f);
            if (letter.Emphasis.Link != null && cell.Contains(point))
            {
                return letter.Emphasis.Link;
            }
        }

        return null;
    }

    protected internal override void Draw(Painter painter)
    {
        var bounds = Bounds;
        if (!painter.IsVisible(bounds.Grow(fittedSize)))
        {
            return;
        }

        ChooseGlyphSize(painter.PixelsPerUnit * fittedSize);
        var corner = new Vector2(bounds.Left, bounds.Top);
        if (Style.Outline > 0)
        {
            DrawLetters(painter, corner, outlines: true);
        }

        DrawLetters(painter, corner, outlines: false);
    }

    // New letters are made only once the label has come to rest, not for every size that an animation passes.
    void ChooseGlyphSize(float pixels)
    {
        if (glyphSize == 0)
        {
            glyphSize = GlyphCache.SizeFor(Math.Max(pixels, View.PixelsPerUnit * fittedSize));
        }
        else if (pixels == lastPixels)
        {
            glyphSize = GlyphCache.SizeFor(pixels);
        }

        lastPixels = pixels;
    }

    void DrawLetters(Painter painter, Vector2 corner, bool outlines)
    {
        var look = Style;
        foreach (ref readonly var letter in layout.Letters)
        {
            if (letter.Face == null)
            {
                continue;
            }

            var patch =
                painter.Glyphs.Get(letter.Face, letter.Glyph, glyphSize, outlines ? look.Outline : 0, outlines ? look.Shadow : 0);
            var (pen, size, ink) =
                (corner + (letter.Pen + letter.Offset) * fittedSize, fittedSize * letter.Emphasis.Scale, patch.Covers);
            var area =
                new Rect(pen.X + ink.Left * size, pen.Y - ink.Bottom * size, pen.X + ink.Right * size, pen.Y - ink.Top * size);
            var own = outlines ? look.OutlineColor : letter.Emphasis.Color;
            var turn = Arch(pen.X + letter.Advance * fittedSize / 2);
            painter.Put(patch, area, own ?? FillAt(-ink.Top), own ?? FillAt(-ink.Bottom), turn);
            if (letter.Emphasis.Underlined && !outlines)
            {
                painter.Fill(new Rect(pen.X, pen.Y - 0.17f * size, pen.X + letter.Advance * fittedSize, pen.Y - 0.1f * size),
                    own ?? look.Fill);
            }
        }
    }

    Matrix3x2? Arch(float x) => Style.ArchRadius is > 0 and var radius
        ? Matrix3x2.CreateTranslation(-x, 0) * Matrix3x2.CreateRotation(-x / radius, new(0, -radius))
        : null;

    Color FillAt(float height) =>
        Style.FillBottom is { } bottom ? Color.Lerp(bottom, Style.Fill, Math.Clamp(height / CapitalHeight, 0, 1)) : Style.Fill;

    TextLayout Layout()
    {
        if (laidOut == setting)
        {
            return layout;
        }

        laidOut = setting;
        caretPlaces = null;
        layout.Shape(Text, Style.Font, Rich);
        if (Cuts)
        {
            CutToFit();
        }
        else
        {
            ShrinkToFit();
        }

        return layout;
    }

    void CutToFit()
    {
        fittedSize = Style.Size;
        var width = MaxWidth / fittedSize;
        var mostLines = Wraps ? (int)Math.Clamp(MaxHeight / fittedSize / Style.LineHeight, 1, 1e6f) : 1;
        layout.Arrange(width, Style.LineHeight, Align, breaksWords: true);
        if (layout.Cut(width, mostLines))
        {
            layout.Arrange(width, Style.LineHeight, Align, breaksWords: true);
        }
    }

    void ShrinkToFit()
    {
        for (fittedSize = Style.Size; ; fittedSize *= ShrinkStep)
        {
            layout.Arrange(Wraps ? MaxWidth / fittedSize : float.MaxValue, Style.LineHeight, Align);
            if (!Wraps || layout.Size.Y * fittedSize <= MaxHeight || fittedSize < Style.Size / 4)
            {
                break;
            }
        }

        fittedSize = Math.Min(fittedSize, Math.Min(MaxWidth / layout.Size.X, MaxHeight / layout.Size.Y));
    }

    readonly record struct Setting(
        string Text, TextStyle Style, TextAlign Align, float MaxWidth, float MaxHeight, bool Wraps, bool Rich, bool Cuts = false);
}
