/*
 * Plays levels through the screen to check how boosters are unlocked, placed, bought, paid for and
 * counted. Level builds a small board with five moves and three listed boosters, and the tests
 * enter it, click by name and shoot at a column or an angle. Results are read from the wallet,
 * from the controller Ctrl and its round, and from the tally of uses. Wallet amounts are set
 * before the action by gaining the difference to the wanted number.
 */
using static QuibBloom.ContinuePopupHandler;
using static Tests.Playing;

namespace Tests;

public class BoosterTests
{
    /// <summary>
    /// Four rows of 11 and 10 bubbles in turn, each in one colour.
    /// </summary>
    const string Wall = "g g g g g g g g g g g / b b b b b b b b b b / y y y y y y y y y y y / g g g g g g g g g g";

    [Fact]
    public void ABoosterIsPaidWhenItIsShotAndAFreeOneGoesFirst() => Fresh.Run(host =>
    {
        Wallet.Gain("fire", 2 - Wallet.GetItemCount("fire"));
        host.EnterLevel(new PlaySceneHandler.Param(Level(23)) { freeBoosterReward = ("fire", 1) });

        host.Click("fire");
        // A second click puts the booster back, so nothing is loaded and nothing paid.
        host.Click("fire");
        Assert.Null(Ctrl.Special);
        // The wallet holds 2 and the level gives 1 free. The first shot uses the free one and
        // leaves 2, the second is paid and leaves 1; the tally counts both.
        foreach (var (column, held) in new[] { (0, 2), (10, 1) })
        {
            host.Click("fire");
            host.ShootAt(column, 4);
            Assert.Equal(held, Wallet.GetItemCount("fire"));
        }

        Assert.Equal(2, PlayTally.User.record.useItemFireCount);
    });

    [Fact]
    public void AGiftInTheMiddleOfALevelIsCountedAtItsBooster() => Fresh.Run(host =>
    {
        host.EnterLevel(Level(23));
        // The gain comes after the level was entered, so a number read only on entry would not
        // show it.
        Wallet.Gain("fire", 37);
        host.Run(0.1);
        Assert.True(Screen.Shows("37"));
    });

    [Fact]
    public void AUseIsCountedForGoodTheMomentItIsPaid()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Array.ForEach(["superguide", "fire"], booster => Wallet.Gain(booster, 1));
            host.EnterLevel(Level(23));
            host.Click("superguide");
            host.Click("fire");
            host.Click(Ctrl.PointAt(0));
            // The first run ends while the shot is still under way. The second run starts from the
            // same folder, so it sees the two uses only if they were saved on payment and not at
            // the end of the shot or level.
            Assert.True(Ctrl.IsBusy);
        }, folder.Path);
        Fresh.Run(
            _ => Assert.Equal((1, 1), (PlayTally.User.record.useItemSuperguideCount, PlayTally.User.record.useItemFireCount)),
            folder.Path);
    }

    [Fact]
    public void AnEmptyBoosterAndTheExtraMovesAreBoughtInTheLevelAndUsedAtOnce() => Fresh.Run(host =>
    {
        Wallet.Gain("superguide", -Wallet.GetItemCount("superguide"));
        host.EnterLevel(Level(23));

        host.Click("superguide");
        host.AnswerPopup("ItemStorePopup", ItemStorePopupHandler.RESULT.CANCEL);
        Assert.False(Ctrl.HasSuperguide);
        host.Click("superguide");
        // The popup is answered by the test and delivers nothing itself, so the purchase is put
        // into the wallet by hand.
        Wallet.Gain("superguide", 3);
        host.AnswerPopup("ItemStorePopup", ItemStorePopupHandler.RESULT.PURCHASE);
        // The purchase has already used one of the three. This further click neither switches the
        // guide off nor pays again, so 2 remain.
        host.Click("superguide");
        Assert.Equal((true, 2), (Ctrl.HasSuperguide, Wallet.GetItemCount("superguide")));

        host.Click("more5Bubbles");
        host.AnswerPopup("ItemStorePopup", ItemStorePopupHandler.RESULT.PURCHASE);
        // The five moves of the level are untouched, and the extra five are added without another
        // click.
        Assert.Equal(10, Ctrl.Round.MovesLeft);
    });

    [Fact]
    public void ABoosterIsLockedBeforeItsLevelWhereItIsLoadedForFreeAndEarnsAPresent() => Fresh.Run(host =>
    {
        Elsewhere.Register();
        Wallet.Gain("fire", 1 - Wallet.GetItemCount("fire"));
        host.EnterLevel(Level(9));
        host.Click(Ctrl.Stage.Boosters[Booster.WithId("fire")!]);
        Assert.Null(Ctrl.Special);
        Assert.Contains(Ctrl.Stage.Boosters.GetAll<Label>(), label => label.Text == "Unlocks at level 14");

        host.EnterLevel(Level(14).Rebuild("g b y", moves: 5));
        host.UntilAiming();
        // A click on the nest must not unload the booster that the level loaded by itself.
        host.Click(Ctrl.Stage.Shooter.Nest);
        host.Step();
        Assert.Equal((BubbleType.Fire, false), Ctrl.Special);
        host.ShootAt(1, 1);

        Assert.True(Ctrl.Round.IsCleared);
        Assert.True(ItemTutorial.Instance.HasTriggeredReward(out var present));
        // The wallet still holds its 1, so the shot was free and the present has not been added
        // yet.
        Assert.Equal(("fire", 1, false), (present, Wallet.GetItemCount("fire"), ItemTutorial.Instance.OnGoing));
    });

    /// <summary>
    /// Either change makes the row for fire unusable. It would normally open at level 14, but now
    /// it is still locked at 18 and open only at 23. The single error shows that the bad row is not
    /// reported again for each level.
    /// </summary>
    [Theory]
    [InlineData("\"levelNumber\": 14", "\"levelNumber\": 12")]
    [InlineData("\"fire\", \"levelNumber\"", "\"fir\", \"levelNumber\"")]
    public void ABoosterWhoseRowIsLeftOutStaysLockedUntilAllOthersAreOpen(string good, string bad) => Fresh.Run(host =>
    {
        Resources.Replace("ItemTutorialInfoList", Resources.LoadText("ItemTutorialInfoList")!.Replace(good, bad));
        foreach (var (number, isLocked) in new[] { (9, true), (18, true), (23, false) })
        {
            host.EnterLevel(Level(number));
            Assert.Equal(isLocked, Ctrl.Stage.Boosters[Booster.WithId("fire")!].IsLocked);
        }

        Assert.Single(host.TakeErrors());
    });

    [Fact]
    public void ABoosterStandsWhereItStoodOnTheLevelBefore() => Fresh.Run(host =>
    {
        // Enters level 23 with the given boosters and returns the horizontal places of the visible
        // buttons, in the order of the bar.
        float[] PlacesOn(BubbleItems[] listed, (string, int) gift = default)
        {
            var level = Level(23);
            level.boardCondition.item = [.. listed.Select(item => (int)item)];
            host.EnterLevel(new PlaySceneHandler.Param(level) { freeBoosterReward = gift });
            return [.. Ctrl.Stage.Boosters.Buttons.Where(button => button.Active).Select(button => button.X)];
        }

        var usual = PlacesOn([BubbleItems.Superguide, BubbleItems.Fire, BubbleItems.Lightning]);
        Assert.Equal(usual, PlacesOn([BubbleItems.Firecracker, BubbleItems.Rainbow, BubbleItems.Fire]));

        // A present shares a place with one that the level lists, and all stand closer for it.
        var withGift = PlacesOn([BubbleItems.Superguide, BubbleItems.Fire, BubbleItems.Lightning], (ItemId.Rainbow, 1));
        var gap = withGift[1] - withGift[0];
        Assert.InRange(gap, 1.8f, usual[1] - usual[0]);
        // Four buttons centred on zero stand at half a gap and one and a half gaps to either side;
        // dividing by the gap makes the check independent of its size.
        Assert.Equal([-1.5f, -0.5f, 0.5f, 1.5f], withGift.Select(place => MathF.Round(place / gap, 3)));
    });

    [Theory]
    [InlineData(18, false)]
    [InlineData(23, true)]
    public void ABoosterThatIsSoldInALevelHasAPlaceThereOnceItIsUnlocked(int number, bool isShown) => Fresh.Run(host =>
    {
        var level = Level(number);
        // Lightning is not on the level's list. Playing on puts one into the wallet at both
        // levels, but its button appears only where it is unlocked, at 23 and not at 18.
        level.boardCondition.item = [(int)BubbleItems.Superguide, (int)BubbleItems.Fire, (int)BubbleItems.Firecracker];
        host.EnterLevel(level);
        var offer = new OpenPopup(host, "ContinuePopup", new Param { tryKind = TryKind.TRY_3_OR_MORE });
        host.Click("Play on");
        offer.Result();
        Assert.Equal((1, isShown), (Wallet.GetItemCount("lightning"), Screen.Tappable("lightning") != null));
    });

    [Fact]
    public void TheGuideRingsWhatABoosterWillStrike() => Fresh.Run(host =>
    {
        host.EnterLevel(new PlaySceneHandler.Param(Level(23)) { freeBooster = true });
        var before = Ctrl.Round.Board.Pieces().Select(entry => entry.Cell).ToList();
        host.Click("fire");
        // Pressing without releasing only aims: the guide marks the cells, and the number of
        // pieces must stay the same.
        host.Press(Ctrl.PointAt(0.1f));
        host.Step();
        var ringed = Ctrl.Stage.Guide.Area.Struck.ToHashSet();
        Assert.Equal(before.Count, Ctrl.Round.Board.Pieces().Count());

        host.Release(Ctrl.PointAt(0.1f));

        // Without this check, a guide that rings nothing and a shot that removes nothing would
        // count as equal.
        Assert.NotEmpty(ringed);
        Assert.Equal(before.Where(cell => Ctrl.Round.Board[cell].IsEmpty).ToHashSet(), ringed);
    });

    [Fact]
    public void SixGoodShotsPutAFreeSpecialIntoTheGauge() => Fresh.Run(host =>
    {
        host.EnterLevel(Level(23).Rebuild(string.Join(" / ", Enumerable.Repeat("V V V V V V V V V V", 10)), moves: 20));
        var told = new List<string>();
        Ctrl.onCombo += () => told.Add("combo");
        Ctrl.onGetComboItem += told.Add;

        // Seven shots bring six combo calls and then the one call that names the reward. Each shot
        // waits until aiming is possible again, since a click during a shot could be lost.
        for (var shot = 0; shot < 7; shot++)
        {
            host.UntilAiming();
            host.Click(Ctrl.PointAt(new AutoPlayer(Ctrl.Round).Choose().Angle));
        }

        host.UntilAiming();
        Assert.Equal([.. Enumerable.Repeat("combo", 6), $"{Ctrl.Round.Reward}"], told);
        host.Click(Ctrl.Stage.Shooter.Gauge);
        host.Click(Ctrl.PointAt(0));
        var user = PlayTally.User.record;
        // The reward may be any of three specials, so the counters are added up and exactly one
        // use is expected among them.
        Assert.Equal(1, user.useComboFireCount + user.useComboLightningCount + user.useComboRainbowCount);
    });

    static Data.Level Level(int number)
    {
        // Level numbers start at 1 and the list at 0, so Level(23) takes entry 22. It keeps that
        // number's unlocking rules while the board and moves are replaced.
        var level = LevelTool.AllLevels[number - 1].Rebuild(Wall, moves: 5);
        level.boardCondition.item = [(int)BubbleItems.Superguide, (int)BubbleItems.Fire, (int)BubbleItems.Rainbow];
        return level;
    }
}
