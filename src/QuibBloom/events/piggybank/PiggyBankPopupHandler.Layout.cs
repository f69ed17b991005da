/*
 * Builds the popup's parts once and then switches them between views. Build wires the buttons and
 * prices; Present picks the view for the introduction, a filling, buyable or full bank, or the
 * choice between video and purchase; PresentGain strips it down for the celebration. Both finish
 * with FitPlinth, which sizes the plinth to the rows left visible, so it has to run after the last
 * change to them.
 */
namespace QuibBloom;

public sealed partial class PiggyBankPopupHandler
{
    const float PlinthWidth = 9.6f;
    const float PlinthTop = -0.1f;
    const float UnderCushion = -1.35f;
    const float UnderPlate = -1.85f;
    const float UnderRows = 0.75f;
    const float BarWidth = 7.2f;

    static readonly TextStyle OnPlinth = Lettering.Outlined(0.56f, Palette.Mulberry);

    readonly PrizeCounter topCounter = new();
    readonly PrizeLight pangEffect = new(13) { Y = 3 };
    readonly Pig pig = new() { Y = 0.1f, Zoom = 0.94f };
    readonly SavedCoins coinCounterGO = new() { Y = -0.95f };
    readonly Sprite plinth = new("piggy-plinth") { Y = PlinthTop, Pivot = new(0.5f, 1) };
    readonly Stack rows = new(Axis.Vertical, 0.3f) { Pivot = 0 };
    readonly Label titleText = new("", Lettering.OnBanner with { OutlineColor = Palette.Mulberry }) { Y = 0.3f, MaxWidth = 5.8f };
    readonly CloseButton closeButton = new() { Position = new(4.6f, 8.2f) };
    readonly Label message = new("", OnPlinth) { MaxWidth = 8.2f };
    readonly MaskBarProgress progress = new(BarWidth) { Y = 0.3f };
    readonly Space progressGO = new(BarWidth, 1.4f);
    readonly Sprite divide = new("icon-check") { Width = 0.8f, Y = 0.08f };
    readonly TextButton okButton = new("OK", ButtonColor.Orange, 5, ButtonSize.Large);
    readonly PriceButton buyButton = new("Open for", ButtonColor.Orange, 7, ButtonSize.Large);
    /// <summary>
    /// Shows the price before the bank can be bought, but takes no clicks.
    /// </summary>
    readonly PriceButton cantBuyButton = new("Open for", ButtonColor.Grey, 7, ButtonSize.Large) { Interactable = false };
    readonly PriceButton buyButtonWhenReward = new("", ButtonColor.Orange, 3.9f);
    readonly TextButton videoButton = new("Free", ButtonColor.Green, 3.9f) { Icon = "icon-video" };
    readonly Stack rewardRoot = new(Axis.Horizontal, 0.35f);

    protected override void Build()
    {
        closeButton.Clicked = OnClickClose;
        okButton.Clicked = OnClickOK;
        buyButton.Clicked = buyButtonWhenReward.Clicked = OnClickBuy;
        videoButton.Clicked = OnClickVideo;
        // The price is read once, here; it stays blank if the catalogue has no such item.
        buyButton.Money = cantBuyButton.Money = buyButtonWhenReward.Money = piggyBankItem?.GetPriceString() ?? "";
        var middle = Milestone(PiggyBank.BuyableCoinCount);
        // The tick sits on the middle milestone and Present shows it once that count is reached.
        middle.Add(divide);
        progress.Children.Add([middle, Milestone(PiggyBank.MaxCoinCount)]);
        progressGO.Add(progress);
        rewardRoot.Add(Choice(PiggyBank.VideoRewardCount, videoButton));
        rewardRoot.Add(Choice(PiggyBank.MaxCoinCount, buyButtonWhenReward));
        rows.Children.Add([message, progressGO, okButton, buyButton, cantBuyButton, rewardRoot]);
        var banner = new Sprite("bg_title-piggy") { Y = 6.95f, Width = 8.4f, Children = { titleText } };
        var stage = new SceneObject("Stage") { Children = { pangEffect, plinth, rows, pig, coinCounterGO, banner, closeButton } };
        Object.Children.Add([stage, topCounter]);
        Object.AddComponent(new PopupAnimation { panel = stage });
    }

    /// <summary>
    /// Places a coin along a bar centred on zero: 400 of 400 gives 0.5 * 7.2 = 3.6, the right end,
    /// and 195 gives -0.0125 * 7.2 = -0.09, just left of the middle. Without the cast, integer
    /// division would turn 195 / 400 into 0.
    /// </summary>
    static Sprite Milestone(int coins) => new("coin")
    {
        X = ((float)coins / PiggyBank.MaxCoinCount - 0.5f) * BarWidth,
        Width = 0.85f,
        Children = { new Label($"{coins}", OnPlinth with { Size = 0.46f }) { Y = -0.7f } },
    };

    static Stack Choice(int coins, TextButton button) => new(Axis.Vertical, 0.15f)
    {
        Children =
        {
            new Stack(Axis.Horizontal, 0.15f)
            {
                Children = { new Sprite("coin") { Width = 0.85f }, new Label($"{coins:D}", OnPlinth with { Size = 0.8f }) },
            },
            button,
        },
    };

    void Present(bool isIntroduction, bool isFull)
    {
        // The introduction shows an empty pig whatever is stored, which also keeps it from being
        // buyable below.
        var saved = isIntroduction ? 0 : PiggyBank.SavedCoinCount;
        var isBuyable = saved >= PiggyBank.BuyableCoinCount;
        // MarkSeen has run by now, so a bank first seen full at this opening has only just got its
        // FillUpTime, and the video has to wait for MinutesUntilVideo from there.
        var isRewardTiming = isFull && PiggyBank.IsRewardTiming();
        titleText.Text = isIntroduction ? "Piggy Bank has opened" : "Piggy Bank";
        // The first match wins, so the order matters: a full bank is also buyable, and the reward
        // choice is only offered on a full one.
        message.Text = isIntroduction ? $"Every level you win drops\n{Lettering.Stress}extra coins</color> into the piggy bank!"
            : isRewardTiming ? "It is full! Either way,\nit starts again empty."
            : isFull ? $"It is {Lettering.Stress}full</color>! Open it to take\nall {saved} coins and save again."
            : isBuyable ? "Open it now, or keep saving:\nthe price stays the same!"
            : $"Win levels to fill it.\nIt opens at {Lettering.Stress}{PiggyBank.BuyableCoinCount} coins</color>.";
        closeButton.Active = true;
        okButton.Active = isIntroduction;
        // A full bank needs neither plate nor bar, as its message or the choices below name the
        // amounts.
        coinCounterGO.Active = progressGO.Active = !isIntroduction && !isFull;
        // Gives way to rewardRoot, which has a buy button of its own.
        buyButton.Active = isBuyable && !isRewardTiming;
        cantBuyButton.Active = !isIntroduction && !isBuyable;
        rewardRoot.Active = isRewardTiming;
        divide.Active = isBuyable;
        coinCounterGO.Counter.Show(saved, saved);
        progress.Percent = (float)saved / PiggyBank.MaxCoinCount;
        // Clears the counter and light that an earlier celebration or full view may have left on.
        topCounter.Hide();
        pangEffect.TurnOff();
        pig.Show(saved);
        if (isBuyable)
        {
            pig.KeepRattling();
        }

        FitPlinth();
    }

    /// <summary>Leaves nothing to press while the coins are on their way.</summary>
    void PresentGain(int coins)
    {
        // With closeButton hidden, OnEscape does nothing either. The OK and grey price buttons
        // need no mention, since they are already hidden whenever the bank can be broken.
        closeButton.Active = buyButton.Active = rewardRoot.Active = progressGO.Active = coinCounterGO.Active = false;
        message.Text = $"<size=200%>{Lettering.Stress}+{coins} coins!";
        FitPlinth();
    }

    void FitPlinth()
    {
        // The rows start lower when the plate hangs below the pig.
        rows.Y = coinCounterGO.Active ? UnderPlate : UnderCushion;
        rows.ArrangeAll();
        // The plinth hangs from its top edge and grows downwards. Its height is the gap above the
        // rows, the rows and a margin: without the plate, rows 3 long give 1.25 + 3 + 0.75 = 5.
        // The rows must be arranged first, so that Length counts only what is active.
        plinth.Size = new(PlinthWidth, PlinthTop - rows.Y + rows.Length + UnderRows);
    }
}
