namespace QuibBloom;

/// <summary>An unseen sheet over the whole window that swallows the taps meant for what lies under it.</summary>
internal sealed class Curtain : Backdrop
{
    public Curtain()
    {
        Blurs = false;
        Dim = Color.Clear;
    }
}
