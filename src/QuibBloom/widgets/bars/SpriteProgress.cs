namespace QuibBloom;

/// <summary>
/// A picture filled by a value of any range. It is drawn when it starts, and again only on <see cref="Commit"/>.
/// </summary>
public sealed class SpriteProgress : CutSprite
{
    public enum eSTYLE
    {
        eLANDSCAPE,
        ePORTRATE,
    }

    public eSTYLE eStyle;
    public float min;
    public float max = 10;
    public float value = 10;

    public SpriteProgress(string image, Vector2? size = null) : base(image, size) => Components.Add(new OnStart(Commit));

    public void Commit()
    {
        if (max != min)
        {
            var share = (value - min) / (max - min);
            Cut(eStyle == eSTYLE.eLANDSCAPE ? new(share, 1) : new(1, share));
        }
    }
}
