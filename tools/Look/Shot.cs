using System.Globalization;

namespace Look;

/// <summary>One picture of a sheet: its size, and how long the game runs on before it is taken.</summary>
sealed record Shot(int Width, int Height, double Seconds)
{
    /// <summary>Reads "540x960" or "540x960+0.1".</summary>
    public static Shot Parse(string text)
    {
        var parts = text.Split('x', '+');
        var seconds = parts.Length > 2 ? double.Parse(parts[2], CultureInfo.InvariantCulture) : 0;
        return new(int.Parse(parts[0]), int.Parse(parts[1]), seconds);
    }
}
