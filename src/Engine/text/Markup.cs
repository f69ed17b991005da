using System.Globalization;

namespace Engine;

/// <summary>What the tags around a piece of text ask for.</summary>
readonly record struct Emphasis(Color? Color, float Scale, bool Underlined, string? Link)
{
    public static readonly Emphasis None = new(null, 1, false, null);
}

/// <summary>
/// Reads the tags color=#rrggbb (or yellow), size=80%, u and link="id". The one weight of each face makes b and i do nothing.
/// </summary>
static class Markup
{
    /// <summary>The length of the tag at the start of the text, or 0 when there is none there that is known.</summary>
    public static int ReadTag(ReadOnlySpan<char> text, ref Emphasis emphasis)
    {
        var end = text[0] == '<' ? text.IndexOf('>') : -1;
        if (end < 0)
        {
            return 0;
        }

        var tag = text[1..end];
        var equals = tag.IndexOf('=');
        var value = equals < 0 ? [] : tag[(equals + 1)..].Trim("\"'#%");
        Emphasis? next = (equals < 0 ? tag : tag[..equals]) switch
        {
            "color" when value.Length >= 6 && int.TryParse(value[..6], NumberStyles.HexNumber, null, out var rgb) =>
                emphasis with { Color = Color.Hex(rgb) },
            "color" when value is "yellow" => emphasis with { Color = Color.Hex(0xffe96a) },
            "size" when float.TryParse(value, CultureInfo.InvariantCulture, out var percent) =>
                emphasis with { Scale = percent / 100 },
            "link" => emphasis with { Link = value.ToString() },
            "u" => emphasis with { Underlined = true },
            "/color" => emphasis with { Color = null },
            "/size" => emphasis with { Scale = 1 },
            "/link" => emphasis with { Link = null },
            "/u" => emphasis with { Underlined = false },
            "b" or "/b" or "i" or "/i" => emphasis,
            _ => null,
        };
        emphasis = next ?? emphasis;
        return next == null ? 0 : end + 1;
    }
}
