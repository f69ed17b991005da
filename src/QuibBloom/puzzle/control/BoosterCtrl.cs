namespace QuibBloom;

/// <summary>The boosters of one play: which are offered, what a tap does, and what a use costs.</summary>
internal sealed class BoosterCtrl
{
    const string LogPlace = "playscene";

    readonly PlayRun run;
    readonly PuzzleCtrl ctrl;
    readonly BoosterBar bar;

    /// <summary>Uses that cost nothing and end with the play.</summary>
    readonly Dictionary<Booster, int> free = [];

    /// <summary>
    /// A present, and what the player has got since the level began. They can be used in it, whatever it lists.
    /// </summary>
    readonly HashSet<Booster> extras = [];

    bool showsAll;
    Booster? forced;
    (BubbleType, bool)? shownState;

    public BoosterCtrl(PlayRun run, PuzzleCtrl ctrl)
    {
        this.run = run;
        this.ctrl = ctrl;
        bar = ctrl.Stage.Boosters;
        foreach (var button in bar.Buttons)
        {
            // Loading a booster and taking it back have sounds of their own.
            button.Sound = null;
            button.Clicked = () => Press(button.Booster);
            free[button.Booster] = run.Param.freeBooster ? Wallet.Infinite : 0;
        }

        if (Booster.WithId(run.Param.freeBoosterReward.itemId) is { } gift && !run.Param.freeBooster)
        {
            free[gift] = Math.Max(0, run.Param.freeBoosterReward.count);
            extras.Add(gift);
        }

        ctrl.HasSuperguide = run.Param.enableGuideFreeBooster;
        if (run.Param is { enableGuideFreeBooster: true } or { freeBoosterReward.itemId: not null })
        {
            PlayGift.HandOver();
        }

        bar.Components.Add(new Ticker(FollowSling));
        LayOut(all: false);
    }

    public void LayOut(bool all)
    {
        showsAll = all;
        var listed = run.Level.boardCondition.item ?? [];
        bar.LayOut(Array.FindAll(Booster.All, booster => all || listed.Contains((int)booster.Item)
            || free[booster] > 0 || extras.Contains(booster) || (booster == Booster.Superguide && ctrl.HasSuperguide)));
        Refresh();
    }

    /// <summary>
    /// Boosters are bought in the middle of a level, also with more moves, and a gift may bring some at any time.
    /// </summary>
    public void FollowWallet(InventoryItem item, int change)
    {
        if (change > 0 && Booster.WithId(item.id) is { } booster && !bar[booster].IsLocked)
        {
            extras.Add(booster);
            LayOut(showsAll);
        }
        else
        {
            Refresh();
        }
    }

    /// <summary>Makes a booster free for the whole play, for the level that teaches it.</summary>
    public void MakeEndless(Booster booster)
    {
        free[booster] = Wallet.Infinite;
        LayOut(showsAll);
    }

    /// <summary>Uses the booster for the player and hides the others; null brings them back.</summary>
    public void Force(Booster? booster)
    {
        forced = booster;
        if (booster != null)
        {
            Use(booster);
        }

        Refresh();
    }

    /// <summary>A booster in the sling is paid for when it is shot, so taking it out again costs nothing.</summary>
    public void Pay(Booster booster)
    {
        if (free[booster] > 0)
        {
            free[booster] -= free[booster] == Wallet.Infinite ? 0 : 1;
        }
        else if (Wallet.Use(booster.Id, 1))
        {
            run.SpentBoosters.Add(booster);
            Wallet.Save();
            BrimwellLogger.InventoryLog(BrimwellStatus.USE, LogPlace, booster.Id, 1);
        }

        Refresh();
    }

    public void Refresh()
    {
        foreach (var button in bar.Buttons)
        {
            var booster = button.Booster;
            var firstLevel = TutorialInfo.GetItemTutorialNumber((int)booster.Item);
            button.Zoom = forced == null || forced == booster ? 1 : 0;
            if (run.Number >= firstLevel || run.IsEvent || run.IsEdit || showsAll || free[booster] > 0 || IsOn(booster))
            {
                button.ShowStock(Wallet.GetItemCount(booster.Id), free[booster], IsOn(booster));
            }
            else
            {
                button.ShowLocked(firstLevel);
            }
        }
    }

    bool IsOn(Booster booster) => booster.Shot is { } shot ? ctrl.Special == (shot, false) : ctrl.HasSuperguide;

    void FollowSling()
    {
        // A tap on the box takes a booster out of the sling, but the one being taught has to be shot.
        if (forced != null && !IsOn(forced) && ctrl.IsIdle)
        {
            Use(forced);
        }

        if (ctrl.Special != shownState)
        {
            shownState = ctrl.Special;
            Refresh();
        }
    }

    void Press(Booster booster)
    {
        if (bar[booster].IsLocked)
        {
            bar[booster].Refuse();
        }
        else if (forced == null)
        {
            ctrl.WhenIdle(() => Choose(booster));
        }
    }

    void Choose(Booster booster)
    {
        if (IsOn(booster))
        {
            TakeBack(booster);
        }
        else if (free[booster] > 0 || Wallet.GetItemCount(booster.Id) > 0)
        {
            Use(booster);
        }
        else
        {
            ZNSoundHelper.Play("common_button");
            ItemShop.Offer(booster.Id, bought: () => Use(booster));
        }
    }

    void TakeBack(Booster booster)
    {
        if (booster.Shot != null)
        {
            ctrl.Swap();
        }
        else
        {
            ZNSoundHelper.Play("common_button");
        }
    }

    void Use(Booster booster)
    {
        if (booster.Shot is { } shot)
        {
            ctrl.Load(shot, isReward: false, bar[booster]);
        }
        else if (!ctrl.HasSuperguide)
        {
            ZNSoundHelper.Play("booster_load");
            ctrl.HasSuperguide = true;
            PlayTally.User.record.useItemSuperguideCount++;
            PlayTally.User.SaveContext();
            Pay(booster);
        }
    }
}
