/*
 * Sells the episode bundle on a WinnersPodium, with confetti if the caller asks for it. Show
 * always passes a Param, and OnEnterPopup builds the title, hands the row to Offer and schedules
 * the confetti. The title reads the episode stored by EpisodeClearBundle.StartSale, so the sale
 * has to begin before the popup opens.
 */
namespace QuibBloom;

/// <summary>The offer for whoever has just finished an episode, on a winners' podium.</summary>
[Template(Name)]
public sealed class EpisodeClearBundlePopupHandler() : OfferPopup(new WinnersPodium())
{
    public const string Name = "EpisodeClearBundlePopup";

    const float PangDelay = 0.5f;

    readonly Confetti pangEffect = new() { Active = false };

    public static void Show(Param? param = null, Action? onClose = null, PopupOpening? via = null) =>
        Open(Name, param ?? new(), onClose, via);

    public override void OnEnterPopup(object param)
    {
        Debugger.Assert(param is Param, $"{Name} needs its parameter.");
        // The index counts from 0, so index 2 gives "Master of Episode3".
        var title = FormattableString.Invariant($"Master of Episode{EpisodeClearBundle.CurrentEpisodeIndex + 1:D}");
        Offer(BundlePopupInfoList.Instance[EpisodeClearBundle.Id], title);
        if (param is Param { enablePangEffect: true })
        {
            After(PangDelay, () =>
            {
                pangEffect.Active = true;
                pangEffect.Rain();
                pangEffect.Shoot(strength: 2);
            });
        }
    }

    /// <summary>
    /// Back to the inactive state it was created in, so that a later entry without enablePangEffect
    /// shows no confetti.
    /// </summary>
    public override void OnLeavePopup() => pangEffect.Active = false;

    protected override void Build()
    {
        // The base adds the stand and the purse first, which puts the confetti after them among
        // the children.
        base.Build();
        Object.Add(pangEffect);
    }

    public sealed class Param
    {
        /// <summary>The sale has just begun, which is worth some confetti.</summary>
        public bool enablePangEffect;
    }
}
