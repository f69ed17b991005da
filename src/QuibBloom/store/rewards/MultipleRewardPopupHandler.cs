/*
 * Hands out and reveals its rewards on entry, with no button to press, and sends them flying a
 * second later.
 */
namespace QuibBloom;

/// <summary>Up to three rewards that hand themselves out.</summary>
[Template(Name)]
public sealed class MultipleRewardPopupHandler : MultipleRewards
{
    public const string Name = "MultipleRewardPopup";

    const float ShowSeconds = 1;

    public static void Show(Param rewards, Action? onClose = null, PopupOpening? via = null) => Open(Name, rewards, onClose, via);

    public override void OnEnterPopup(object param)
    {
        // The order matters: HandOut is reached only if Arrange returns true. A parameter of
        // another type arrives there as null.
        if (Arrange(param as Param) && HandOut())
        {
            Reveal(fromY: 0);
            After(ShowSeconds, () => Fly(0));
        }
    }

    protected override void Build()
    {
        base.Build();
        Object.Add(new QuibView { Y = -5.2f, Zoom = 1.5f, Mood = QuibMood.Happy });
    }

    public sealed class Param : Contents;
}
