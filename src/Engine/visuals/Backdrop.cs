namespace Engine;

/// <summary>
/// Covers the whole window: dims and blurs all that is drawn before it and takes the taps meant for that. Fade it by its alpha.
/// </summary>
public class Backdrop : TouchArea
{
    public Backdrop()
    {
        Wide = true;
        CoversWindow = true;
    }

    /// <summary><see cref="Color.Clear"/>, without blur, makes it an unseen blocker.</summary>
    public Color Dim { get; set; } = Color.Hex(0x0c1c3e, 0.68f);

    public bool Blurs { get; set; } = true;

    internal bool IsOpaque
    {
        get
        {
            SceneObject? node = this;
            while (node is { Alpha: >= 1, Tint.A: >= 1 })
            {
                node = node.Parent;
            }

            return node == null && Blurs && ActiveInHierarchy;
        }
    }

    protected internal override void Draw(Painter painter)
    {
        if (Blurs)
        {
            painter.BlurBehind(this);
        }
        else if (Dim.A > 0 && Matrix3x2.Invert(WorldMatrix, out var toLocal))
        {
            painter.Fill(View.Window.Transform(toLocal), Dim);
        }
    }
}
