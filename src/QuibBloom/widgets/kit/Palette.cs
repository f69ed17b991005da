/*
 * Holds the shared colours as fixed values written 0xRRGGBB, grouped by what they are used for:
 * outlines, plain lettering, grounds, light and bubbles. Static styles in Lettering, Skin and
 * TextButton copy them when they are initialised, so a new value here reaches those styles without
 * edits there. Several shades differ only slightly, so pick one by its group and its present users
 * rather than by eye.
 */
namespace QuibBloom;

/// <summary>The colours that code puts beside the art. Make one see-through with <c>Palette.Night.WithAlpha(0.5f)</c>.</summary>
public static class Palette
{
    // Outlines of white lettering: the darkest tone of what it stands on.
    public static readonly Color Forest = Color.Hex(0x14503a);
    /// <summary>
    /// TextButton outlines its orange captions with this; Forest, Indigo, Mulberry and Slate serve
    /// green, blue, pink and grey, matched by position to ButtonColor.
    /// </summary>
    public static readonly Color Rust = Color.Hex(0x8a3606);
    /// <summary>
    /// Outlines the number on a CountBadge; it differs from Mulberry only in its blue part, 0x33
    /// against 0x43.
    /// </summary>
    public static readonly Color Wine = Color.Hex(0x760a33);
    public static readonly Color Mulberry = Color.Hex(0x760a43);
    public static readonly Color Indigo = Color.Hex(0x10358a);
    public static readonly Color Navy = Color.Hex(0x17324a);
    /// <summary>
    /// Also the title outline of Skin.Hard, so a change shows on those panels' banners.
    /// </summary>
    public static readonly Color Grape = Color.Hex(0x34106b);
    public static readonly Color Slate = Color.Hex(0x3d4658);
    public static readonly Color Pewter = Color.Hex(0x4a6672);
    public static readonly Color Bark = Color.Hex(0x5a2d0c);

    // Plain lettering on a panel's field.
    public static readonly Color Ink = Color.Hex(0x8a5a3a);
    public static readonly Color DarkInk = Color.Hex(0x6b3410);
    public static readonly Color FaintInk = Color.Hex(0xb8977a);
    /// <summary>
    /// In a text field this colours both the caret and the underline of text being composed, so the
    /// two change together.
    /// </summary>
    public static readonly Color GoodInk = Color.Hex(0x1a974b);
    public static readonly Color Crimson = Color.Hex(0xab0b3d);

    // Grounds.
    public static readonly Color Paper = Color.Hex(0xfffaf0);
    public static readonly Color Cream = Color.Hex(0xfdeccb);
    public static readonly Color Sand = Color.Hex(0xe6c48c);

    /// <summary>Whatever dims or shades.</summary>
    public static readonly Color Night = Color.Hex(0x0c1c3e);

    // Light, from pale to deep.
    public static readonly Color Ivory = Color.Hex(0xfff3c0);
    public static readonly Color Glow = Color.Hex(0xfff3a0);
    /// <summary>
    /// Lettering.Stress spells out the same value, ffe96a, inside its tag; a change here does not
    /// reach it, so edit both to keep them equal.
    /// </summary>
    public static readonly Color Lemon = Color.Hex(0xffe96a);
    public static readonly Color Gold = Color.Hex(0xffd94a);
    public static readonly Color Honey = Color.Hex(0xffc94a);
    public static readonly Color Amber = Color.Hex(0xffb81f);
    public static readonly Color Tangerine = Color.Hex(0xff9d1c);
    public static readonly Color Brass = Color.Hex(0xd9a23a);

    // The bubbles' own colours, and pale ones for petals and confetti.
    public static readonly Color Red = Color.Hex(0xee2a45);
    public static readonly Color Green = Color.Hex(0x54d84c);
    public static readonly Color Blue = Color.Hex(0x2a8bf2);
    public static readonly Color Yellow = Color.Hex(0xffd42c);
    public static readonly Color Purple = Color.Hex(0x652cb8);
    public static readonly Color Orange = Color.Hex(0xff8a1c);
    public static readonly Color Coral = Color.Hex(0xff6070);
    public static readonly Color Pink = Color.Hex(0xff8fb0);
    /// <summary>
    /// A text field lays this at 0.6 opacity over selected text's place, so it must leave DarkInk
    /// readable.
    /// </summary>
    public static readonly Color Lime = Color.Hex(0x8fe068);
    public static readonly Color Azure = Color.Hex(0x4fb4ff);
    public static readonly Color Sky = Color.Hex(0x86d8ff);
    public static readonly Color Ice = Color.Hex(0xb8ecff);
    public static readonly Color Lilac = Color.Hex(0xb689f7);
}
