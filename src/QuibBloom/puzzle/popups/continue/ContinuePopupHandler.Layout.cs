/*
 * Builds the view of the continue popup and switches it between its stages. The offer, gathered
 * under fadeRoot, and the mission viewer share one sheet, and ShowStage decides which is seen,
 * along with the title and mood. ShowOffer, ShowPaid and ShowWarning go through it and add what is
 * their own. ShowGoods fills in the current offer and SendBoosters hands its extras to the level.
 */
namespace QuibBloom;

// The offer and the warning take turns on one sheet; the clock and the way to play on stay through both.
public sealed partial class ContinuePopupHandler
{
    const float Height = 11.2f;
    const float VideoRoom = 1.6f;
    const float SheetY = -6.05f;

    readonly LevelPanel board;
    readonly CoinPurse purse = new();
    readonly ContinueClock clock = new() { Y = -2.2f };
    readonly StillMissing missing = new() { Position = new(1.85f, -2.15f) };
    readonly Sprite sheet = new("bg_popup_common-in") { Size = new(7.5f, 4.7f), Y = SheetY };
    readonly SceneObject fadeRoot = new("Offer");
    readonly Stack goods = new(Axis.Horizontal, 0.15f) { Y = 0.62f };
    readonly SceneObject fire = Extra("booster_fire-ball");
    readonly SceneObject lightning = Extra("booster_lightning");
    readonly Label message = new("", Lettering.Body) { Y = -1.5f, MaxWidth = 6.9f };
    readonly ContinuePopupMissionViewer missionViewer = new();
    readonly TextButton buy = new("Play on", ButtonColor.Orange, 7.1f, ButtonSize.Large);
    readonly Sprite coin = new("coin") { Width = 0.9f };
    readonly Label priceCount = new("", Lettering.Outlined(0.8f, Palette.Rust) with { Fill = Palette.Lemon });

    readonly TextButton videoButton = new("+3 moves", ButtonColor.Blue, 5)
    {
        Name = "ContinueVideo",
        Icon = "icon-video",
        Y = -1.05f,
    };

    public ContinuePopupHandler() => board = new("", OnClickClose);

    Color MessageColor => PopupUiConverter.MessageColorOf(enterParam.isHardLevel);

    protected override void Build()
    {
        buy.Clicked = OnClickBuy;
        videoButton.Clicked = OnClickVideo;
        purse.OnPlus = OnClickStore;
        // The caption's parent holds the button's content, so the spacer, coin and price stand
        // beside the words and not over them.
        buy.Caption.Parent!.Children.Add([new Box(new(0.1f), Color.Clear), coin, priceCount]);
        goods.Children.Add(
        [
            new Sprite("store-moves-5")
            {
                Width = 3.1f,
                Children =
                {
                    new Label("+5", Lettering.Outlined(1.3f, Palette.Rust)) { Position = new(0.7f, -0.75f), Rotation = 6 },
                },
                Components = { new AnimateUpDown { offset = new(0, 0.08f) } },
            },
            fire,
            lightning,
        ]);
        // One parent for both, so that ShowWarning can fade the whole offer at once.
        fadeRoot.Children.Add([goods, message]);
        sheet.Children.Add([fadeRoot, missionViewer]);
        board.Skins.bgIn = sheet;
        board.Skins.messages = [missing.Caption, missionViewer.Message];
        board.Head.Children.Add([sheet, clock, missing]);
        board.Foot.Children.Add([new MainStep(buy) { Y = 1.6f }, videoButton]);
        Object.Children.Add([board, purse]);
        Object.Components.Add(new PopupAnimation { panel = board });
    }

    /// <summary>
    /// Static because the field initialisers of fire and lightning call it, where instance methods
    /// are not available.
    /// </summary>
    static Sprite Extra(string image) => new("slot")
    {
        Width = 1.6f,
        Children =
        {
            new Sprite(image) { Zoom = 0.72f },
            new Label("+1", Lettering.Outlined(0.66f, Palette.Rust)) { Position = new(0.42f, -0.6f) },
        },
    };

    /// <summary>
    /// A price of 35 shows the coin and "35"; a price of 0 hides the coin and reads "Free".
    /// </summary>
    void ShowGoods(ContinueOffer shown)
    {
        fire.Active = shown.Extras.Contains(ItemId.Fire);
        lightning.Active = shown.Extras.Contains(ItemId.Lightning);
        coin.Active = shown.Price > 0;
        priceCount.Text = shown.Price == 0 ? "Free" : $"{shown.Price}";
        message.Text = shown.Message;
    }

    // They land as the level comes back into view.
    void SendBoosters()
    {
        // Without a running level nothing is sent, but the player loses nothing, as Pay has
        // already put the boosters in the wallet.
        if (PlaySceneHandler.Current?.puzzleCtrl is { Level: not null } play)
        {
            foreach (var item in offer!.Extras)
            {
                // Anything but Fire starts from the lightning slot, so a new kind of extra needs a
                // slot of its own here and in ShowGoods.
                play.Stage.Boosters.Receive(item, item == ItemId.Fire ? fire : lightning);
            }
        }
    }

    void ShowOffer()
    {
        ShowStage("Out of moves!", QuibMood.Worried, isWarning: false);
        // With something to show as missing, the clock moves to -1.85 to balance it at 1.85;
        // otherwise the clock is centred.
        clock.X = missing.Show(PlaySceneHandler.Current?.puzzleCtrl) ? -missing.X : 0;
        // Reads whether the video button is active, so LayOutOffer must have run before.
        board.Fit(Height, videoButton.Active ? VideoRoom : 0);
        board.Arrive(this, sheet);
    }

    /// <summary>
    /// The player can also buy from the warning. ShowStage then hides the mission viewer and brings
    /// the offer back.
    /// </summary>
    void ShowPaid() => ShowStage("Keep going!", QuibMood.Happy, isWarning: false);

    void ShowWarning()
    {
        ZNSoundHelper.Play("quib_worry");
        // Has to precede the fade, because it kills the tweens of fadeRoot and sets its alpha to
        // 1.
        ShowStage("Give up?", QuibMood.Sad, isWarning: true);
        fadeRoot.FadeTo(0, 0.5f).Ease(Ease.OutExpo).Target(this);
        missionViewer.Set(PlaySceneHandler.Current?.puzzleCtrl);
        missionViewer.ScaleTo(1, 0.4f).From(Vector2.Zero).Ease(Ease.OutBack).Target(this);
    }

    void ShowStage(string title, QuibMood mood, bool isWarning)
    {
        // Buying within half a second of the warning would otherwise leave the fade running, and
        // it would pull the restored offer back to invisible.
        fadeRoot.KillTweens();
        board.Subject = title;
        board.Panel.Title.Text = title;
        board.Quib.Mood = mood;
        fadeRoot.Alpha = 1;
        missionViewer.Active = isWarning;
    }
}
