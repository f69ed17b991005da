namespace QuibBloom;

/// <summary>The game's text styles. Vary the size with <c>Lettering.Body with { Size = 0.6f }</c>; least is 0.28.</summary>
public static class Lettering
{
    /// <summary>The tag for stressed words in outlined text.</summary>
    public const string Stress = "<color=#ffe96a>";

    /// <summary>Headlines and large counts.</summary>
    public static readonly TextStyle Title = Outlined(0.98f, Palette.Forest);

    /// <summary>Follows the arch of a title banner.</summary>
    public static readonly TextStyle OnBanner = Title with { Size = 0.92f, ArchRadius = 19 };

    /// <summary>On pictures and over the dimmed scene.</summary>
    public static readonly TextStyle OnPicture = Outlined(0.66f, Palette.Forest);

    /// <summary>Numbers on pills and badges.</summary>
    public static readonly TextStyle Counter = Outlined(0.55f, Palette.Navy);

    /// <summary>Sentences on the cream field of a panel.</summary>
    public static readonly TextStyle Body = new(0.54f, Palette.Ink);

    /// <summary>Small print on the cream field of a panel.</summary>
    public static readonly TextStyle Note = Body with { Size = 0.42f };

    /// <summary>Names and headings on the cream field of a panel.</summary>
    public static readonly TextStyle Heading = new(0.62f, Palette.DarkInk);

    /// <summary>For an outline, as 0xRRGGBB, that belongs to one picture and not in the <see cref="Palette"/>.</summary>
    public static TextStyle Outlined(float size, int outline) => Outlined(size, Color.Hex(outline));

    /// <summary>White to pale yellow within an outline.</summary>
    public static TextStyle Outlined(float size, Color outline) => new(size, Color.White)
    {
        FillBottom = Palette.Ivory,
        Outline = 0.095f,
        OutlineColor = outline,
        Shadow = 0.055f,
    };
}
