namespace Engine;

/// <summary>
/// The shipped faces in the order in which they are asked for a letter. Each is opened when it is first needed.
/// </summary>
public static class Fonts
{
    /// <summary>Chinese text must ask for this face first, or Japanese letter forms get mixed in.</summary>
    public const string Chinese = "NotoSansSC";

    static readonly (string Name, Lazy<Face> Face)[] faces =
    [
        .. new[] { "Baloo2", "MPLUSRounded", "Jua", "Kanit", Chinese, "Rubik", "NotoEmoji" }
            .Select(name => (name, new Lazy<Face>(() => Open(name)))),
    ];

    public static IEnumerable<string> Names => faces.Select(entry => entry.Name);

    internal static Face Main => faces[0].Face.Value;

    internal static Face Emoji => faces[^1].Face.Value;

    /// <summary>False when some character of the text would show as an empty box.</summary>
    public static bool CanDraw(string text) => text.EnumerateRunes().All(sign =>
        System.Text.Rune.IsWhiteSpace(sign) || For(sign.Value, null).Has(sign.Value));

    /// <summary>Throws when a face is missing or cut short. Only the tables of contents are read, so it is quick.</summary>
    internal static void Verify()
    {
        foreach (var name in Names)
        {
            Face.Verify(FileOf(name));
        }
    }

    internal static Face For(int codePoint, string? preferred)
    {
        // Latin letters and digits always come from the display face, so numbers look alike in every language.
        if (codePoint < 0x7F)
        {
            return Main;
        }

        foreach (var (name, face) in faces)
        {
            if (preferred != null && preferred.StartsWith(name, StringComparison.Ordinal) && face.Value.Has(codePoint))
            {
                return face.Value;
            }
        }

        foreach (var (_, face) in faces)
        {
            if (face.Value.Has(codePoint))
            {
                return face.Value;
            }
        }

        return Main;
    }

    static Face Open(string name) => new(FileOf(name));

    static string FileOf(string name) =>
        Directory.EnumerateFiles(Path.Combine(Resources.Root, "fonts"), name + "*.ttf").FirstOrDefault()
        ?? throw new FileNotFoundException($"There is no font {name}.");
}
