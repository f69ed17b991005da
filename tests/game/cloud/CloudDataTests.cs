/*
 * Runs the cloud converters and the conflict resolver inside a running game. The first test uses
 * three runs: one exports its progress as JSON into locals, the next imports it over other data in
 * a temporary folder, and the last opens that folder again, so it sees only what was really saved.
 * The second test lets the resolver compare two sets built by SetOf, answers its popup where one
 * is due, and then applies the device's side if that was selected.
 */
namespace Tests;

public class CloudDataTests
{
    static Data.Root Root => DataContainer<Data.Root>.Data;

    [Fact]
    public void ProgressTravelsToAnotherDeviceAndIsSavedThere()
    {
        var game = "";
        var episode = "";
        var wallet = "";
        Fresh.Run(host =>
        {
            LevelTool.SetClearedUntil(Root.packages[1].levels[2]);
            Root.userdata.record.useItemFireCount = 4;
            Root.tutorialdata.record.isOpendReview = true;
            Root.achievements[1].record.isRegist = true;
            Wallet.Load([new(ItemId.Coin, 35), new(ItemId.AdFree, 1)]);

            game = new UserGameDataConverter().LoadFromClientWithSetAdditionalInfo(-1).ToJsonStr();
            wallet = new UserWalletDataConverter().LoadFromClientWithSetAdditionalInfo(-1).ToJsonStr();
            // The argument ends up in the key, so each package's levels travel under a key of
            // their own.
            var second = new UserPackageLevelDataConverter().LoadFromClientWithSetAdditionalInfo(1);
            Assert.Equal("packageleveldata@1", second.Key);
            episode = second.ToJsonStr();
        });

        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            BareGame.StartToFirstScene(host);
            // These must be gone in the last run, which expects only the coins and AdFree: an
            // imported wallet replaces the one held here and is not added to it.
            Wallet.Gain(ItemId.Fire, 3);
            // Zip pairs by position and stops at the shorter side, so the array must keep the
            // order of DataConverters.
            foreach (var (converter, json) in MirrowenHelper.DataConverters.Zip([game, episode, wallet]))
            {
                Assert.True(converter.IsReadyToSync);
                Assert.ThrowsAny<Exception>(() => converter.LoadFromJsonStr(""));
                converter.SaveToClient(converter.LoadFromJsonStrWithSetAdditionalInfo(json, -1));
            }

            new UserPackageLevelDataConverter().SaveToClient(new UserPackageLevelData { index = 9999 });
        }, folder.Path);

        Fresh.Run(host =>
        {
            Assert.Equal(
                [new(ItemId.Coin, 35), new(ItemId.AdFree, 1)], Wallet.GetHoldings().Where(item => !AccountMark.IsMark(item.id)));
            Assert.True(Brimwell.IsRich);
            Assert.Equal((2, 6), (Root.ClearLevelCount(), Root.StarCount()));
            Assert.False(Root.packages[1].record.locked);
            Assert.Equal(4, Root.userdata.record.useItemFireCount);
            Assert.True(Root.tutorialdata.record.isOpendReview);
            Assert.Same(Root.achievements[1], Assert.Single(Root.achievements, row => row.record.isRegist));
        }, folder.Path);
    }

    /// <summary>
    /// The device always has 3 stars and 9 coins. A choice of "-" expects no popup, and null closes
    /// it unanswered. A fire count of 0 is no difference, but one fire, one star more or one coin
    /// less is asked about.
    /// </summary>
    [Theory]
    [InlineData(3, """[{"id":"fire","count":0},{"id":"quibcoin","count":9}]""", "-", "SelectClient")]
    [InlineData(3, """[{"id":"quibcoin","count":9},{"id":"premiumpass_status","count":1}]""", "-", "SelectClient")]
    [InlineData(3, null, "-", "Error")]
    [InlineData(4, """[{"id":"quibcoin","count":9}]""", "server", "SelectServer")]
    [InlineData(3, """[{"id":"quibcoin","count":8}]""", "device", "SelectClient")]
    [InlineData(3, """[{"id":"quibcoin","count":9},{"id":"fire","count":1}]""", null, "None")]
    public void OnlyARealConflictIsAskedAbout(int stars, string? wallet, string? choice, string expected) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        Templates.Register("SelectDataPopup", () => new SceneObject { Components = { new Chooser() } });
        ScreenLock.Lock();
        // Takes the place of the closing bracket, so the marks extend the array; this needs a
        // wallet that is not empty and has a single bracket.
        const string marks = """,{"id":"mark:payer","count":1},{"id":"mark:PiggyBankCoinCount","count":40}]""";

        var (here, there) = (SetOf(3, """[{"id":"quibcoin","count":9}]"""), SetOf(stars, wallet?.Replace("]", marks)));
        var resolving = MirrowenHelper.DataConflictResolver!.Execute("", here, "", there);
        if (choice != "-")
        {
            // The screen was locked beforehand, so the resolver has to unlock it for the popup and
            // lock it again before it returns.
            host.Until(() => Scene.currentPopup != null && Scene.IsSettled && !ScreenLock.IsLock);
            Scene.ClosePopup("SelectDataPopup", choice);
        }

        Assert.Equal(expected, host.Await(resolving).ToString());
        Assert.True(ScreenLock.IsLock);

        // What the other device has put by or bought is no question by itself, and what was bought is never given up.
        var isDeviceKept = expected == "SelectClient";
        if (isDeviceKept)
        {
            MirrowenHelper.DataConflictResolver!.KeepClient(here, there, isOwnOlderSave: false);
        }

        // The payer mark comes over whenever the device is kept, but the 40 saved coins only when
        // nothing was asked.
        Assert.Equal((isDeviceKept, isDeviceKept && choice == "-" ? 40 : 0), (Brimwell.IsRich, PiggyBank.SavedCoinCount));
    });

    static Dictionary<string, DataObjectBase> SetOf(int stars, string? wallet)
    {
        Dictionary<string, DataObjectBase> set = new() { ["gamedata"] = new UserGameData { totalStar = stars } };
        if (wallet != null)
        {
            set["walletdata"] = new UserWalletDataConverter().LoadFromJsonStr(wallet);
        }

        return set;
    }

    sealed class Chooser : Popup
    {
        public override void OnEnterPopup(object param) => Assert.Equal("9", ((SelectDataPopupHandler.Param)param).deviceCoin);
    }
}
