using QorvPlatform.Tessar;
using StandIn;

namespace Tests;

// What comes from a server: never more than its own records grant, and all of that unless the line has failed.
sealed partial class Ledger
{
    const int Grace = 4 * Weather.TimeOutSeconds * Time.StepsPerSecond;

    Dictionary<string, string>? savePutToThePlayer;
    bool isServerChosen;
    bool isWalletReplaced;
    bool isUnasked;
    int stepsConnected;
    int stepsOwing;
    long dueFrame;
    int stepsAstray;
    long claimedFrame;
    bool hasMissedNews;
    (int Lives, int Coins) lostOnTheLine;
    int livesElsewhere;
    int coinsOneByOne;
    string? teamHeard = "of an earlier start";

    int CoinsOwedForHelp => weather!.FarSide.LivesGiven - books.Account.CoinsForHelp;

    int UnexplainedCoins => Wallet.GetItemCount(ItemId.Coin) - books.Coins;

    /// <summary>Each message pays once, however often it is shown.</summary>
    void SeeMessageTaken(string[] shown, FarSide server)
    {
        if (shown.Select(server.MessageOf).FirstOrDefault(message => message != null) is not { item.Length: > 0 } message
            || !books.GiftsTaken.Add(message.idx))
        {
            return;
        }

        var count = int.Parse(message.amount);
        var bundle = message.source == "shop" ? Catalogue.Instance.shopItems.Single(item => item.id == message.item) : null;
        receipts.Add(bundle ?? new() { rewards = [new() { itemId = message.item, count = 1 }] }, count);
        if (CountOf(ItemId.Coin) is > 0 and var coins)
        {
            AddCoins(coins, "message");
        }

        if (CountOf(ItemId.InfiniteMinutes) is > 0 and var minutes)
        {
            AddMinutes(minutes, "message");
        }

        books.PostedLives = Math.Min(books.PostedLives + CountOf(ItemId.FreeHeart), HeartPostOffice.MaxPosts);

        int CountOf(string itemId) => count * (bundle?.GetRewardCount(itemId) ?? (message.item == itemId ? 1 : 0));
    }

    Dictionary<string, string> PutToThePlayer(SceneObject question, FarSide far)
    {
        // Something may have been paid in this very step.
        SeeDeliveries(far.Deliveries);
        books.NotedCoins += receipts.Note();
        return far.OtherDevice.ExpectRealQuestion(question, receipts);
    }

    void SeeSaveConfirmed(SceneObject question, OtherDevice otherDevice)
    {
        isServerChosen = question.GetInChildren<Panel>()!.Title.Text == "Server";
        if (!isServerChosen)
        {
            saveGivenUp = savePutToThePlayer;
            otherDevice.GiveUp();
        }

        HearWalletReplaced();
    }

    /// <summary>To be called once the game has started.</summary>
    public void HearUnaskedSaves() =>
        MirrowenHelper.SetDataConflictResolver(new UnaskedSaves(MirrowenHelper.DataConflictResolver!, SeeUnaskedSave));

    // The account's is about to replace the device's. The game logs what is thrown in here as an error.
    void SeeUnaskedSave()
    {
        if (isServerChosen && !isUnasked)
        {
            // The player has chosen it, and only now does the line let it come.
            return;
        }

        // Something may have been paid in this very step.
        SeeDeliveries(weather!.FarSide.Deliveries);
        books.NotedCoins += receipts.Note();
        savePutToThePlayer = weather.FarSide.OtherDevice.ExpectNoQuestionDue(receipts);
        (isServerChosen, isUnasked) = (true, true);
        diary.Count("unasked save", "    SAVE of the account without a question");
        HearWalletReplaced();
    }

    void HearWalletReplaced()
    {
        isWalletReplaced = false;
        Wallet.itemChangedCallback -= SeeWalletReplaced;
        Wallet.itemChangedCallback += SeeWalletReplaced;
    }

    // The device may send its save before the step is over, and the notes have to be in it.
    void SeeWalletReplaced(InventoryItem item, int amount)
    {
        isWalletReplaced |= amount == 0;
        if (amount == 0 && saveGivenUp != null)
        {
            Receipts.TakeNotes(saveGivenUp);
            saveGivenUp = null;
        }
    }

    void ForgetChoice()
    {
        (isServerChosen, isUnasked) = (false, false);
        saveGivenUp = null;
    }

    // Until the line lets the choice be carried out, the player goes on with the device's save.
    void SeeChosenSave()
    {
        if (!AurikHelper.IsSocialLoggedIn && AurikHelper.CurrentState != LoginState.DuplicateLogin)
        {
            // The sign-in that asked has failed, or the player has signed out. The next one may be to another account.
            ForgetChoice();
        }
        else if (isUnasked && !isWalletReplaced)
        {
            // The account is read once more before its save comes, and the answer may be another or none.
            ForgetChoice();
        }

        if (isServerChosen && !Scene.IsPopupOpen(SelectDataPopupHandler.Name)
            && (isWalletReplaced || MirrowenHelper.Gate == UploadGate.Open))
        {
            // The other device may have played on while the player chose. What it then has may be out of reach.
            var objects = weather!.FarSide.Server.Get<CloudService>().ObjectsOf(AurikHelper.UserId!);
            var account = AsTaken(objects);
            var device = Progress.OfThisDevice();
            var isTaken = device.Equals(account) || device.Equals(AsTaken(savePutToThePlayer!));
            if (!isTaken && MirrowenHelper.Gate != UploadGate.Open)
            {
                // Something else has come while the save is on its way.
                return;
            }

            Assert.True(
                isTaken, $"The account's save came as {device}. With all that was paid here it is {account}.");
            AddCoins(UnexplainedCoins, "cloud");
            receipts.SeeSaveTaken();
            books.NotedCoins = Receipts.NotedCoins();
            (isServerChosen, isUnasked) = (false, false);

            SeeChosenMarks(new(CloudRecords.Parse<Holding[]>(objects[CloudRecords.WalletKey])));

            // The account lacks the wins whose uploads have failed.
            books.NextLevel = LevelTool.GetFirstUnClearedLevel().levelNumber + 1;
            var cleared = LevelTool.AllLevels.Where(level => level.record.isClear).Select(level => level.levelNumber + 1);
            books.ClearedAhead = [.. cleared.Where(level => level > books.NextLevel)];
        }
    }

    // With it comes the calendar's gift that it is owed.
    Progress AsTaken(Dictionary<string, string> save)
    {
        var wallet = new UserWalletData(CloudRecords.Parse<Holding[]>(save[CloudRecords.WalletKey]));
        var gift = DailyRewardSetting.Instance[wallet.GetItemCount("mark:DailyRewardPendingDay")];
        return Progress.Of(receipts.AddTo(save, gift == null ? null : new(gift.itemId, gift.count)));
    }

    // What the pig holds, the calendar owes and a team may have cost goes with the wallet. Infinite lives do not: all of them
    // were given here.
    void SeeChosenMarks(UserWalletData wallet)
    {
        books.PigCoins = wallet.GetItemCount("mark:PiggyBankCoinCount");
        SeeHeldTeamPrice(weather!.FarSide);
        var gift = DailyRewardSetting.Instance[wallet.GetItemCount("mark:DailyRewardPendingDay")];
        AddCoins(gift?.itemId == ItemId.Coin ? gift.count : 0, "calendar");
        (books.CalendarCoinsOwed, books.CalendarMinutesOwed) = (0, 0);
    }

    void SeeHeldTeamPrice(FarSide far)
    {
        var player = far.Server.Roster().Players.GetValueOrDefault(AurikHelper.UserId ?? "");
        var led = player is { Rank: TeamRank.Leader } ? player.TeamId : "";
        books.Account.Founding.SeeHeld(Wallet.GetItemCount("mark:HeldTeamPrice"), led);
    }

    void SeeServer()
    {
        if (weather == null)
        {
            return;
        }

        if (books.Account.Computer != books.Computer)
        {
            // The window may have closed there over the answer, and then that computer pays at its next start.
            var open = books.Account.OpenClaims;
            var known = books.Account.DeliveriesPaid.Concat(open.Values.SelectMany(deliveries => deliveries));
            var unpaid = weather.FarSide.Deliveries.Claimed.Except(known);
            open[books.Account.Computer] = [.. open.GetValueOrDefault(books.Account.Computer, []), .. unpaid];
            books.Account.Computer = books.Computer;
            books.LivesOfferedBefore += books.LivesOffered;
            books.LivesOffered = 0;
            SeeHeldTeamPrice(weather.FarSide);
        }

        SeeOtherComputer(weather.FarSide.OtherDevice);
        var isFounding = books.Account.Founding.Gone != null;
        if (UnexplainedCoins != 0 || isServerChosen || isFounding || Time.FrameCount % Time.StepsPerSecond == 0)
        {
            // A team that shows before the account's save comes was paid for in the one that goes. It may be left within a second.
            SeeDeliveriesAndTeams(weather);
        }

        weather.FarSide.OtherDevice.Check(receipts);
        if (Time.FrameCount % Time.StepsPerSecond == 0)
        {
            CloudTruth.ExpectNoLie(weather.FarSide.Server, weather.FarSide.OtherDevice.KnownObjects);
            ExpectRightTeam(weather);
        }

        SeeLivesOfTheTeam(weather.FarSide);
    }

    // A kick or an acceptance is told in the chat's room, and then read from the team service. Without a network nothing is
    // read, and what was told then is found out when the panel opens. Nor is anything while the server may be at an earlier request.
    void ExpectRightTeam(Weather line)
    {
        var teams = TeamDBController.Instance;
        hasMissedNews = !teams.IsTeamDBValid || (hasMissedNews && !TessarControl.IsActivate);
        var here = teams.TeamData.UId ?? "";
        var there = TeamOnServer(line.FarSide);
        var hasHeard = !hasMissedNews && teams.IsSocketConnected && (here == "" || teams.HasChatLog)
            && teams is { IsMyInfoCurrent: true, IsServerBusy: false } && line.HasAnswered("/teams/teams/members/read");
        stepsAstray = here != there && hasHeard ? stepsAstray + Time.StepsPerSecond : 0;
        Assert.True(stepsAstray < Grace, $"The game has the player in team '{here}', the server in '{there}'.");
    }

    static string TeamOnServer(FarSide far) =>
        far.Server.Change(() => far.Server.Roster().TeamOf(AurikHelper.UserId ?? "")?.Id ?? "");

    void SeeDeliveriesAndTeams(Weather line)
    {
        var isOwed = SeeDeliveries(line.FarSide.Deliveries);
        var founded = line.FarSide.TeamsFounded.FirstOrDefault(team => !books.Account.Founding.Settled.Contains(team));
        if (UnexplainedCoins != 0 && books.Account.Founding.Explains(UnexplainedCoins, books.Coins, founded))
        {
            AddCoins(UnexplainedCoins, UnexplainedCoins < 0 ? "team" : "no team");
        }

        var isFree = founded != null && founded == TeamDBController.Instance.TeamData.UId
            && !books.Account.Founding.Settle(founded, books.Coins);

        ExpectPaid(line, isOwed, isFree);
    }

    // The list tells what came of a claim that had no answer, once the game has heard that the account is still here. A claim
    // whose answer came late is paid when the player can be told.
    void ExpectPaid(Weather line, bool isOwed, bool isFree)
    {
        claimedFrame = isOwed && MirrowenHelper.Gate == UploadGate.Open ? claimedFrame : Time.FrameCount;
        var failed = Math.Max(line.LastSpoiled("/cloud"), line.LastCut);
        var isDue = isFree || (isOwed && (YorvickHelper.LateClaim.IsCompleted || SentGift.CanShow)
            && (line.HasAnswered("/items/ReceiveMultipleItems")
                || line.HasAnswered("/items/LoadItems", Math.Max(claimedFrame, failed))));
        dueFrame = isDue ? dueFrame : Time.FrameCount;
        Assert.True(
            Time.FrameCount - dueFrame < Grace, "A delivery or a new team that the server has confirmed was not paid.");
    }

    // The wallet names the deliveries that were claimed into it. Each pays what the server has sent.
    bool SeeDeliveries(Deliveries deliveries)
    {
        var paid = UnexplainedCoins > 0 ? Receipts.ClaimedJustNow() : [];
        if (paid.Length > 0 && paid.Sum(deliveries.CoinsIn) == UnexplainedCoins)
        {
            Array.ForEach(paid, delivery => receipts.AddDelivery(delivery, deliveries.CoinsIn(delivery)));
            books.Account.DeliveriesPaid.UnionWith(paid);
            AddCoins(UnexplainedCoins, "delivery");
        }

        var elsewhere = books.Account.OpenClaims.Where(claims => claims.Key != books.Computer).SelectMany(claims => claims.Value);
        return (books.Account.OpenClaims[books.Computer] =
            [.. deliveries.ClaimedFrom(AurikHelper.UserId ?? "").Except(books.Account.DeliveriesPaid).Except(elsewhere)]) is [_, ..];
    }

    /// <summary>
    /// The thanks for a life may come in the same step as any other payment, or behind the title. Then only their number tells which
    /// coins they are. To be called before the game starts.
    /// </summary>
    public void HearThanks() =>
        Wallet.itemChangedCallback += (item, amount) => coinsOneByOne += item.id == ItemId.Coin && amount == 1 ? 1 : 0;

    void SeeThanks()
    {
        if (weather == null)
        {
            return;
        }

        if (!hasLooked && UnexplainedCoins > 0 && !isServerChosen)
        {
            // The last of them may have come while the window closed, and the title has brought what was delivered.
            var rest = UnexplainedCoins - Receipts.ClaimedJustNow().Sum(weather.FarSide.Deliveries.CoinsIn);
            coinsOneByOne = rest <= CoinsOwedForHelp ? rest : coinsOneByOne;
        }

        for (; coinsOneByOne > 0 && UnexplainedCoins > 0; coinsOneByOne--)
        {
            if (CoinsOwedForHelp > 0)
            {
                books.Account.CoinsForHelp++;
                books.LivesOffered = Math.Max(books.LivesOffered - 1, 0);
                AddCoins(1, "help");
            }
            else if (books.LivesOfferedBefore > 0)
            {
                // Whoever answers a request on both computers, because the first had no answer, is thanked on both.
                books.LivesOfferedBefore--;
                AddCoins(1, "help");
            }
        }

        coinsOneByOne = 0;
    }

    int CountPaidElsewhere(StoredHeart[] stored)
    {
        var last = books.Account.StoredLives;
        var count = stored.Count(heart => last.GetValueOrDefault(heart._id, books.Computer) != books.Computer);
        Array.ForEach(stored, heart => last[heart._id] = books.Computer);
        return count;
    }

    void SeeLivesOfTheTeam(FarSide server)
    {
        var userId = AurikHelper.UserId ?? "";
        var lives = books.Account.LivesFromTeam;
        if (HeartPostOffice.PostCount - books.PostedLives is > 0 and var posted)
        {
            books.PostedLives += posted;
            lives[userId] = lives.GetValueOrDefault(userId) + posted;
            diary.Count("lives: team", $"    POST +{posted} = {books.PostedLives}: team");
            var twice = CountPaidElsewhere(server.Server.Chat().HeartsFor(userId));
            lives[userId] -= Math.Clamp(lives[userId] - server.LivesGot(userId), 0, twice);
            Assert.True(lives[userId] <= server.LivesGot(userId), "The post holds a life that nobody has given.");
        }

        var owed = (
            Lives: server.LivesGot(userId) - lives.GetValueOrDefault(userId),
            Coins: CoinsOwedForHelp);

        // A game takes none that knows of no team, because a reading had no answer or the network is said to be gone. What the
        // server has stored stays there until it answers the question for it.
        var teams = TeamDBController.Instance;
        var hearsTeam = teams is { IsSocketConnected: true, IsTeamDBValid: true, IsMyInfoCurrent: true, HasChatLog: true }
            && weather!.HasAnswered("/chat/checkHeartMessage");
        stepsConnected = hearsTeam ? stepsConnected + 1 : 0;
        if (books.PostedLives == HeartPostOffice.MaxPosts || teams.TeamData.UId != teamHeard)
        {
            // A full post takes none, and a team that is left gives none.
            teamHeard = teams.TeamData.UId;
            lostOnTheLine = owed;
            livesElsewhere = server.LivesAskedForElsewhere;
        }
        else if (stepsConnected < Grace)
        {
            // The chat has no acknowledgements, so what is told over a line that has just died is gone. Only this device's own
            // request tells who has answered it.
            var untold = server.LivesAskedForElsewhere - livesElsewhere;
            lostOnTheLine = (Math.Min(lostOnTheLine.Lives + untold, owed.Lives), owed.Coins);
            livesElsewhere += untold;
        }
        else if (owed.Lives <= lostOnTheLine.Lives)
        {
            livesElsewhere = server.LivesAskedForElsewhere;
        }

        var isOwing = owed.Lives > lostOnTheLine.Lives || owed.Coins > lostOnTheLine.Coins;
        stepsOwing = isOwing && stepsConnected >= Grace ? stepsOwing + 1 : 0;
        Assert.True(stepsOwing < Grace, $"{owed} of lives and coins for helping did not come over a sound line.");
    }
}
