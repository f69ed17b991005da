using System.Text.RegularExpressions;

namespace QorvPlatform.Tessar.Ui;

/// <summary>One line of the game's own words, in which the tag sprite=0 stands for a coin and sprite=5 for a warning.</summary>
public sealed partial class IconText(TextStyle style, float maxWidth) : Stack(Axis.Horizontal, style.Size / 4)
{
    static readonly Dictionary<string, string> Icons = new() { ["<sprite=0>"] = "coin", ["<sprite=5>"] = "icon-alert" };

    public string Text
    {
        get;
        set
        {
            field = value;
            DestroyChildren();
            foreach (var piece in Tag().Split(value).Select(piece => piece.Trim()).Where(piece => piece != ""))
            {
                Children.Add(Icons.TryGetValue(piece, out var icon)
                    ? new Sprite(icon) { Height = style.Size * 1.15f }
                    : new Label(piece, style));
            }

            Arrange();
            Zoom = Math.Min(1, maxWidth / Math.Max(Length, 0.01f));
        }
    } = "";

    [GeneratedRegex(@"(<sprite=\d+>)")]
    private static partial Regex Tag();
}
