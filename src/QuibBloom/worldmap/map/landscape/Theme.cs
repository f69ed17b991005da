namespace QuibBloom;

/// <summary>The look of a stretch of the map and of its levels' backgrounds. The names are those in the sprites' names.</summary>
public enum Theme
{
    forest,
    ocean,
    cave,
}

/// <summary>Finds an episode's <see cref="Theme"/>.</summary>
public static class Themes
{
    /// <summary>An episode that names no known theme takes the next in turn.</summary>
    public static Theme GetTheme(this Data.Package pack) =>
        Enum.TryParse<Theme>(pack.theme, out var theme) && Enum.IsDefined(theme)
            ? theme
            : (Theme)(pack.index % Enum.GetValues<Theme>().Length);
}
