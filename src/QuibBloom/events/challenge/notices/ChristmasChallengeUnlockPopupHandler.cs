/*
 * Shows a shut padlock over a globe of darkened trees and names the level to clear, or gives a
 * winter message while no challenge runs. Its onClose gets no result.
 */
namespace QuibBloom;

/// <summary>Tells a player who has not come far enough when the challenge opens.</summary>
[Template(Name)]
public sealed class ChristmasChallengeUnlockPopupHandler()
    : SnowGlobePopup("Christmas Challenge", "OK", "cha_phd-babyquib_holiday")
{
    public const string Name = "ChristmasChallengeUnlockPopup";

    readonly Padlock padlock = new(3.4f) { Y = 0.4f };

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        base.OnEnterPopup(param);
        // Current is null while no challenge runs, so the unlock level is read only when the
        // pattern matches.
        message.Text = SeasonChallenge.Current is { } challenge
            ? $"Clear level {challenge.unlockLevel}\nto join the search\nfor the lost babies!"
            : "The wood sleeps.\nCome back in winter!";
        padlock.Shut();
        After(0.4f, padlock.Rattle);
    }

    protected override void Build()
    {
        base.Build();
        globe.Add(padlock);
        // Darkens the trees at once, without the fade that ShadowOn would play.
        Array.ForEach(trees, tree => tree.ShadowOnImmediately(true));
    }
}
