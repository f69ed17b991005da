namespace QuibBloom;

/// <summary>A picture that fills from its left edge.</summary>
public sealed class FillBarProgress : CutSprite
{
    public FillBarProgress(string image, Vector2? size = null) : base(image, size) => UpdateVertices();

    /// <summary>0 to 100. A value beyond that is kept, and drawn as empty or full.</summary>
    public float Percent
    {
        get;
        set
        {
            field = value;
            UpdateVertices();
        }
    }

    /// <summary>True shows the picture's left part; false its right part, so that its tip leads the fill.</summary>
    public bool IsLeftDraw
    {
        get;
        set
        {
            field = value;
            UpdateVertices();
        }
    } = true;

    void UpdateVertices() => Cut(new(Percent / 100, 1), slides: !IsLeftDraw);
}
