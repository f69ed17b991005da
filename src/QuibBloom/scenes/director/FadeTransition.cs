namespace QuibBloom;

/// <summary>A dip to night blue, under which one scene is exchanged for the next.</summary>
internal sealed class FadeTransition
{
    const float CoverSeconds = 0.15f;
    const float RevealSeconds = 0.14f;

    readonly Backdrop sheet = World.Keep(new Backdrop
    {
        Blurs = false,
        Dim = Color.Hex(0x0c1c3e),
        Order = Layer.Transition,
        Active = false,
    });

    public IEnumerator Cover()
    {
        if (!sheet.Active)
        {
            sheet.Active = true;
            yield return Motion.Over(CoverSeconds, share => sheet.Alpha = Ease.OutQuad.At(share));

            // The covered view is drawn once before the slow work of the exchange begins.
            yield return null;
        }
    }

    public IEnumerator Reveal()
    {
        sheet.Active = true;
        yield return Motion.Over(RevealSeconds, share => sheet.Alpha = 1 - Ease.OutQuad.At(share));
        sheet.Active = false;
    }
}
