/*
 * Lays out one stop per video in the constructor, then shows progress in two ways: Show sets the
 * bar and ticks at once, and Advance moves the bar first and calls Show when it arrives. Both take
 * the bar's fill from ShareAt.
 */
namespace QuibBloom;

/// <summary>The day's videos as a bar, with the pay for each standing over its stop and ticked off once it is earned.</summary>
sealed class VideoTrack : SceneObject
{
    const float StopGap = 2.2f;
    const float BarWidth = 6.6f;
    const float BarY = -1.45f;

    readonly MaskBarProgress bar = new(BarWidth) { Y = BarY };
    readonly Sprite[] ticks = new Sprite[MetaReward.MaxProgress];
    readonly Sprite[] prizes = new Sprite[MetaReward.MaxProgress];

    public VideoTrack(int coins)
    {
        Children.Add(bar);
        for (var i = 0; i < prizes.Length; i++)
        {
            var isLast = i == prizes.Length - 1;
            // The second stop stands at 0, the first at -2.2 and the third at 2.2; ShareAt relies
            // on the same spacing.
            var x = (i - 1) * StopGap;
            prizes[i] = Add(new Sprite(isLast ? "img_treasure_close_1" : "img_coin50") { Position = new(x, 0.65f) });
            prizes[i].Width = isLast ? 2.2f : 1.75f;
            Add(new Label(isLast ? "Bonus" : $"{coins:D}", Lettering.OnPicture) { Position = new(x, -0.5f) });
            Add(new Sprite("checkbox-off") { Position = new(x, BarY), Width = 0.9f });
            ticks[i] = Add(new Sprite("icon-check") { Position = new(x + 0.06f, BarY + 0.08f), Width = 0.95f });
        }

        prizes[^1].AddComponent(new BboingAnimationForSprite { dur = 1.2f, scaleFactor = 0.07f });
    }

    /// <summary>
    /// Videos count from 1, so 0 is out of range.
    /// </summary>
    public SceneObject PrizeOf(int video) => prizes[video - 1];

    public void Show(int watched)
    {
        bar.Percent = ShareAt(watched);
        for (var i = 0; i < ticks.Length; i++)
        {
            ticks[i].Active = i < watched;
        }
    }

    /// <summary>
    /// Needs a count from 1 to MaxProgress, for the tick it stamps. The bar's starting share is
    /// read when this is called, so call it before Show gets the new count.
    /// </summary>
    public Tween Advance(int watched, float seconds) => new Sequence()
        .Append(Tween.Value(bar.Percent, ShareAt(watched), seconds, share => bar.Percent = share))
        .Call(() =>
        {
            Show(watched);
            ZNSoundHelper.Play("common_stamp");
            ticks[watched - 1].ScaleTo(1, 0.3f).From(new(2.2f)).Ease(Ease.OutBack);
        });

    /// <summary>
    /// Ends the fill 0.6 past the centre of the last earned stop, measured from the bar's middle: 1
    /// video gives 0.5 - 1.6 / 6.6, about 0.26, and 2 give about 0.59.
    /// </summary>
    static float ShareAt(int watched) =>
        watched <= 0 ? 0 : watched >= MetaReward.MaxProgress ? 1 : 0.5f + ((watched - 2) * StopGap + 0.6f) / BarWidth;
}
