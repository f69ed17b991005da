namespace QuibBloom;

/// <summary>A cloud of vapour, foam or mist that drifts to and fro above its position, or the shadow of one.</summary>
sealed class MapCloud : SceneObject
{
    const float Drift = 0.55f;
    const float DriftPerSecond = 0.35f;

    public Art Picture { get; set; } = ThemeKit.Forest.Veil;

    /// <summary>All that it ever covers, around its position.</summary>
    public Rect Reach => new(-Picture.Size.X / 2 - Drift, 0, Picture.Size.X / 2 + Drift, Picture.Size.Y);

    protected override void Draw(Painter painter)
    {
        var beat = Time.Now * DriftPerSecond + Y;
        var middle = new Vector2((float)Math.Sin(beat) * Drift, Picture.Size.Y / 2 + (float)Math.Sin(beat * 1.7) * 0.08f);
        painter.Picture(Picture, Rect.Around(middle, Picture.Size));
    }
}
