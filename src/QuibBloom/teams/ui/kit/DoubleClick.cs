namespace QorvPlatform.Tessar.Ui;

/// <summary>
/// These screens change at once, so the second half of a double click would fall on whatever the first half has brought under
/// the pointer: the next applicant, or the button that asks for lives.
/// </summary>
static class DoubleClick
{
    const double Seconds = 0.35;

    /// <summary>Small, since a quick hand may already be at the next button.</summary>
    const float Reach = 0.6f;

    static double end;

    static TouchArea Cover => field ??= World.Keep(new TouchArea(new(2 * Reach))
    {
        Name = nameof(DoubleClick),
        Order = Layer.Lock,
        Interactable = false,
        Components = { new Ticker(() => Cover.Active = Time.UnscaledNow < end) },
    });

    /// <summary>Where the pointer is, nothing takes a tap until it must be a new one.</summary>
    public static void Outlast()
    {
        end = Time.UnscaledNow + Seconds;
        Cover.Position = Input.Pointer;
        Cover.Active = true;
    }
}
