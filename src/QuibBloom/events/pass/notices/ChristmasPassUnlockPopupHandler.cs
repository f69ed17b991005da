/*
 * Fills the shared pass notice with three hints and offers two ways out. Entering it records in
 * SeasonPass that the season's unlock popup was shown; leaving it hands the caller Great or Close.
 */
namespace QuibBloom;

/// <summary>Announces the Christmas pass, once a season. From then on bubbles wear hats.</summary>
[Template(Name)]
public sealed class ChristmasPassUnlockPopupHandler() : ChristmasPassNotice(
    "Great!",
    ("christmas-hat", "Pop the bubbles with hats"),
    ("star", "Win the level to keep them"),
    ("gift", "Get a reward every step"))
{
    public const string Name = "ChristmasPassUnlockPopup";

    public enum Result
    {
        Great,
        Close,
    }

    public static void Show(Action<Result?>? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        base.OnEnterPopup(param);
        // Set on entering, not on closing, so it counts as shown however the player leaves.
        SeasonPass.HasShownUnlockPopup = true;
    }

    public void OnClickGreat() => Close(Result.Great);

    public override void OnClickClose() => Close(Result.Close);

    protected override void Build()
    {
        base.Build();
        button.Clicked = OnClickGreat;
    }
}
