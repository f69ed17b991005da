/*
 * Builds the popup once and keeps its parts in step with the season. Build puts the tree together
 * and FollowSeason makes the rows, which it replaces when the season's steps differ from those
 * shown. On each opening, Dress, RefreshBuyButton and RefreshWidgets bring the look, the buy area
 * and the rows up to date. The rows in missionWidgets stand in step order, on which their places,
 * the scrolling and the level-up animation rest.
 */
namespace QuibBloom;

// The board, the column of steps on it, and what stands under them.
public sealed partial class SeasonPassPopupHandler
{
    const float BoardHeight = 16.3f;
    const float WidgetStartY = -0.2f;
    const float ContentsLengthOffset = 0.5f;
    const float BuyY = -6.55f;
    const float TimerY = -7.8f;
    const float TimerUpperY = BuyY;

    static readonly Vector2 WindowSize = new(9.5f, 10.3f);

    readonly List<SeasonMission> missionWidgets = [];
    readonly PassBoard board;
    readonly PassGauge gauge = new();
    readonly ScrollView scroll = new(WindowSize) { Name = "Ladder", Y = -0.5f };
    readonly Box unlockCurtain = new(WindowSize, Palette.Night.WithAlpha(0.8f)) { Y = -0.5f };
    readonly TextButton premiumBuyBeforeBuy = new("Get Premium", ButtonColor.Orange, 6.4f, ButtonSize.Large) { Y = BuyY };
    readonly SaleRibbon premiumBuyAfterBuy = new(6, "Premium is yours!", SaleRibbon.Gold) { Y = BuyY, Zoom = 1.2f };
    readonly SeasonPassTimer timer = new();
    readonly TimerPill timerTfm;
    /// <summary>
    /// Order decides what lies on top. The Hint curtain at 2 covers the board's buttons, the close
    /// button at 1 included, so a tap on it puts away the bubble, which lies above it at 3. The
    /// last curtain at 4 covers them too and takes the touches while EnableTouch is false.
    /// </summary>
    readonly SeasonpassTutorialDisplayer tutorialDisplayer = new() { Order = 3 };
    readonly Curtain fullScreenBtn = new() { Name = "Hint", Order = 2 };
    readonly Curtain curtain = new() { Order = 4 };

    public SeasonPassPopupHandler()
    {
        board = new(BoardHeight, OnClickClose) { Y = -1.35f };
        timerTfm = new(timer);
    }

    /// <summary>Once for each season that the run meets; rows of an earlier one go back to the pool.</summary>
    public void CreateAllWidgets()
    {
        // The objects go back before the list is cleared, as the list is what still knows them.
        missionWidgets.ForEach(widget => ZNPool.Abandon(widget.Object));
        missionWidgets.Clear();
        foreach (var step in CurrentSeason.steps)
        {
            var widget = ZNPool.GetItem<SeasonMission>(SeasonMission.Name, scroll.Content)!;
            widget.Init(this, step);
            missionWidgets.Add(widget);
        }

        AlignWidgets();
    }

    public void AlignWidgets()
    {
        foreach (var (index, widget) in missionWidgets.Index())
        {
            // Half a row is added because a position is a row's middle: index 0 stands at -1.55,
            // index 1 at -4.25.
            widget.Object.Position = new(0, WidgetStartY - (index + 0.5f) * SeasonMission.Height);
            widget.Object.Zoom = 1;

            // A row's lock and buttons hang over the next.
            widget.Object.Order = -index;
        }

        // Ten rows give 27.5: 27 for the rows and 0.5 to spare at the end.
        scroll.ContentLength = missionWidgets.Count * SeasonMission.Height + ContentsLengthOffset;
    }

    public void RefreshWidgets() => missionWidgets.ForEach(widget => widget.Refresh());

    public void RefreshBuyButton()
    {
        var isAvailable = SeasonPass.IsAvailable();
        premiumBuyBeforeBuy.Active = isAvailable && !SeasonPass.BoughtPremium;
        premiumBuyAfterBuy.Active = isAvailable && SeasonPass.BoughtPremium;
        // Before the pass is available neither the button nor the ribbon shows, so the timer moves
        // up into their place.
        timerTfm.Y = isAvailable ? TimerY : TimerUpperY;
    }

    public void ScrollTo(SeasonPassStep step, float dur)
    {
        // Keeps the step before the wanted one in view as well. With ten rows, index 0 and 1 give
        // the top, 5 gives half the way and 9 the end. Max keeps the divisor at 1 or more when
        // there are two rows or fewer, and Clamp holds the result within the scroll range.
        var target = scroll.MaxOffset * Math.Clamp((step.Index - 1f) / Math.Max(missionWidgets.Count - 2, 1), 0, 1);
        if (dur > 0)
        {
            Tween.Value(scroll.Offset, target, dur, offset => scroll.Offset = offset).Ease(Ease.InOutSine).Target(this);
        }
        else
        {
            scroll.Offset = target;
        }
    }

    protected override void Build()
    {
        premiumBuyBeforeBuy.Icon = "bdg_pass";
        premiumBuyBeforeBuy.Clicked = OnClickBuySeasonPass;
        fullScreenBtn.Clicked = OnClickFullScreenBtn;

        // Nothing on it can be claimed or bought any more.
        timer.onExpired += OnClickClose;
        gauge.Object.Y = 6.25f;
        var info = new IconButton("icon-help", ButtonColor.Blue) { Name = "Info", Clicked = OnClickInfo };
        // Mirrors the close button's place to the left side; the bubble's origin then goes 0.6
        // below it.
        info.Position = board.Corner * new Vector2(-1, 1);
        tutorialDisplayer.Position = info.Position - new Vector2(0, 0.6f);
        unlockCurtain.Add(new Padlock(3.2f) { Y = 1.3f });
        var notYet = $"Clear level {SeasonPass.UnlockLevel}\nto start climbing!";
        unlockCurtain.Add(new Label(notYet, Lettering.Outlined(0.85f, Palette.Navy)) { Y = -1.5f });
        board.Children.Add(
        [
            new Box(WindowSize, Palette.Night.WithAlpha(0.3f)) { Y = scroll.Y },
            scroll,
            unlockCurtain,
            new Sprite("pass-beam") { Y = scroll.Bounds.Top + scroll.Y },
            new Sprite("pass-beam") { Y = scroll.Bounds.Bottom + scroll.Y + 0.1f },
            new SaleRibbon(4, "Free") { Position = new(-PassCard.Offset, 4.95f) },
            new SaleRibbon(4, "Premium", SaleRibbon.Gold) { Position = new(PassCard.Offset, 4.95f) },
            gauge.Object, premiumBuyBeforeBuy, premiumBuyAfterBuy, timerTfm, info, fullScreenBtn, tutorialDisplayer, curtain,
        ]);
        Object.Add(new SceneObject("Form") { Children = { board }, Components = { new AboveBanner() } });
        FollowSeason();
    }

    // Also on building, which happens behind the title: making all the rows takes several frames' time.
    void FollowSeason()
    {
        // Compares the steps themselves, so reopening in the same season keeps its rows. Without a
        // season nothing happens, and OnEnterPopup calls this again later.
        if (SeasonPass.Current is { } season && !missionWidgets.Select(row => row.Step).SequenceEqual(season.steps))
        {
            CurrentSeason = season;
            CreateAllWidgets();
        }
    }

    void Dress()
    {
        board.Dress(CurrentSeason);
        // Shows the true count; a level-up animation puts the old one back afterwards, in Rewind.
        gauge.Show(CurrentSeason, StepAtHand);
        // The message holds a backslash and an n as two characters where a line should break.
        tutorialDisplayer.text.Text = CurrentSeason.tutorialMessage.Replace("\\n", "\n");
        tutorialDisplayer.HideImmediately();
        fullScreenBtn.Active = false;
        unlockCurtain.Active = !SeasonPass.IsAvailable();
        // Undoes the lock on touch in case an earlier level-up animation did not reach its end.
        EnableTouch = true;
    }
}
