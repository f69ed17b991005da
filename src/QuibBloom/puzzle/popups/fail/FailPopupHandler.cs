/*
 * Presents a lost level on a LevelPanel and reports the player's choice as a Result. Build hangs
 * the contents on the board and registers them with its Skins; this has to come before
 * OnEnterPopup, since Dress recolours only what is registered. OnEnterPopup then fills in the
 * texts and pictures for the level handed to Show, sizes the panel and starts the entrance. The
 * buttons and the escape key all end in Close with one of the results.
 */
namespace QuibBloom;

/// <summary>The last screen of a lost level: names what was missed and invites another try. Takes the level.</summary>
[Template(Name)]
public sealed class FailPopupHandler : Popup
{
    public const string Name = "FailPopup";

    const float Height = 9.55f;

    readonly LevelPanel board;
    readonly Sprite sheet = new("bg_popup_common-in") { Size = new(7.5f, 4.8f), Y = -3.45f };
    readonly Sprite picture = new() { Width = 3.3f };
    readonly SceneObject picturePlace = new("Picture") { Y = 0.72f };
    readonly StillMissing missing = new() { Position = new(1.75f, 0.85f) };
    readonly Label missionText = new("", Lettering.Body with { Size = 0.6f }) { Y = -1.45f, MaxWidth = 6.9f };
    readonly Label descriptionText = new("Don't give up. You can do it!", Lettering.Body with { Size = 0.48f }) { Y = -6.45f };
    readonly GuideOffer guideOffer = new() { Y = 3.65f };
    readonly TextButton retry = new("Retry", ButtonColor.Orange, 5.8f, ButtonSize.Large) { Icon = "icon-retry" };

    public FailPopupHandler() => board = new("", OnClickClose);

    public enum Result
    {
        RETRY,
        CLOSE,
        GUIDE_FREEBOOSTER,
    }

    public static void Show(Data.Level level, Action<Result?>? onClose = null, PopupOpening? via = null) =>
        Open(Name, level, onClose, via);

    public override void OnEnterPopup(object param)
    {
        var level = (Data.Level)param;
        var story = MissionStory.Of(level);
        guideOffer.Active = GuideOffer.IsDue(level);
        picture.Image = story.Picture;
        missionText.Text = story.Lost;
        board.Dress(level);
        // A count to show stands at x 1.75, so the picture moves to -1.75 and the two flank the
        // middle. With nothing to count the picture stays centred.
        picturePlace.X = missing.Show(PlaySceneHandler.Current?.puzzleCtrl) ? -missing.X : 0;
        // Needs the offer's Active from above: 9.55 without it, 9.55 + 2.15 = 11.7 with it.
        board.Fit(Height + (guideOffer.Active ? GuideOffer.Room : 0));
        board.Arrive(this, sheet, descriptionText, guideOffer);
        board.Quib.Mood = QuibMood.Sad;
    }

    public void OnClickRetry() => Close(Result.RETRY);

    public void OnClickClose() => Close(Result.CLOSE);

    public override void OnEscape() => Close(Result.CLOSE);

    /// <summary>
    /// Closes only after the video was watched to its end. Without a connection, or when the video
    /// is broken off, the popup stays open and the player can still choose.
    /// </summary>
    public void OnClickGuideFreeBooster() =>
        GuideOffer.Watch("FailBoosterPopup", "fail", WhileOpen(() => Close(Result.GUIDE_FREEBOOSTER)));

    protected override void Build()
    {
        retry.Clicked = OnClickRetry;
        guideOffer.Button.Clicked = OnClickGuideFreeBooster;
        board.Skins.bgIn = sheet;
        board.Skins.descriptions = [guideOffer];
        board.Skins.notes = [guideOffer.Caption];
        board.Skins.messages = [missing.Caption, missionText, descriptionText];
        picture.Components.Add(new AnimateUpDown { offset = new(0, 0.06f), duration = 1.6f });
        picturePlace.Add(picture);
        sheet.Children.Add([picturePlace, missing, missionText]);
        board.Head.Children.Add([sheet, descriptionText]);
        board.Foot.Children.Add([guideOffer, new MainStep(retry) { Y = 1.6f }]);
        Object.Add(board);
    }
}
