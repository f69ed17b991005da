namespace Engine;

public enum TextAlign
{
    Left,
    Center,
    Right,
}

/// <summary>How letters look. Vary one with <c>style with { Size = 0.6f }</c>.</summary>
/// <param name="Size">The font size in world units.</param>
/// <param name="Fill">The colour of the letters, or of their top.</param>
public sealed record TextStyle(float Size, Color Fill)
{
    public Color? FillBottom { get; init; }

    /// <summary>The outline's width as a share of the size.</summary>
    public float Outline { get; init; }

    public Color OutlineColor { get; init; } = Color.Black;

    /// <summary>How far the outline is drawn out downwards, as a share of the size.</summary>
    public float Shadow { get; init; }

    /// <summary>From baseline to baseline, as a share of the size.</summary>
    public float LineHeight { get; init; } = 1.15f;

    /// <summary>Bends a line over a circle of this radius, its middle on top; 0 leaves it straight.</summary>
    public float ArchRadius { get; init; }

    /// <summary>The face to try first, by the start of its file's name; the others fill in what it lacks.</summary>
    public string? Font { get; init; }
}
