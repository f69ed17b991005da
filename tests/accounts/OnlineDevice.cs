using StandIn;

namespace Tests;

/// <summary>
/// The game over empty scenes against a stand-in, with a player who answers every question the same way.
/// It can start over within one run, so that a table of faults need not pay for a run a row.
/// </summary>
sealed class OnlineDevice
{
    const int TimeOutSec = 600;

    readonly HeadlessHost host;
    readonly Server server;
    bool isSilenceOrdered;

    /// <param name="host">The run.</param>
    /// <param name="server">The stand-in.</param>
    /// <param name="timeOutSec">For every call.</param>
    /// <param name="choice">For a device that has played before, and is asked at its start.</param>
    public OnlineDevice(HeadlessHost host, Server server, int timeOutSec = TimeOutSec, string? choice = null)
    {
        Choice = choice;
        this.host = host;
        this.server = server;
        server.Connect(timeOutSec, "/accounts", "/cloud", "/items", "/teams");
        AurikHelper.AddLoginBridge(Bridge);
        Platform.IsTOSAgreed = true;
        BareGame.Start(host);
        Alerts.Presenter = alert => alert.Answer(true);
        Await(AurikHelper.WaitReady());
        Settle();
        Until(() => Scene.currentScene != null && Scene.IsSettled);
        host.EnterMap();
        Until(() => Scene.IsSettled);
    }

    public ScriptedBridge Bridge { get; } = new();

    /// <summary>The side that the player keeps; null closes the question.</summary>
    public string? Choice { get; set; }

    public int TimesAsked { get; private set; }

    /// <summary>The game has said that its session is over. The test then restarts it, as the player must.</summary>
    public int TimesDisplaced { get; private set; }

    public Dictionary<string, string> Cloud => server.Get<CloudService>().ObjectsOf(AurikHelper.UserId!);

    public static int Coins
    {
        get => Wallet.GetItemCount(ItemId.Coin);
        set => Payout.Pay(ItemId.Coin, value - Coins);
    }

    public int CoinsInCloudOf(string? userId = null) =>
        ((UserWalletData)new UserWalletDataConverter().LoadFromJsonStr(
            server.Get<CloudService>().ObjectsOf(userId ?? AurikHelper.UserId!)["walletdata"])).GetItemCount(ItemId.Coin);

    /// <summary>Another device has gone on, and so has this one: it no longer holds what both last shared, and has to ask.</summary>
    public void PlayElsewhere(int coins, params Holding[] marks) => server.Get<CloudService>().Edit(AurikHelper.UserId!, objects =>
    {
        Preferences.SetString("MIRROWEN_SHARED_PROGRESS", "another");
        objects["walletdata"] = new UserWalletData([new(ItemId.Coin, coins), new("mark:version", 1), .. marks]).ToJsonStr();
        var game = CloudRecords.Parse<UserGameData>(objects["gamedata"]);
        game.lastSyncOrigin = "another device";
        objects["gamedata"] = game.ToJsonStr();
    });

    public void Order(string path, Fault fault)
    {
        AwaitFreeLines();
        server.Faults.Next(path, fault);
        isSilenceOrdered = fault == Fault.Silence;
    }

    /// <summary>Forgets what a new process would not know, and logs in as one would.</summary>
    public void Restart()
    {
        AwaitFreeLines();
        MirrowenHelper.IsSyncInitialized = false;
        AurikHelper.SessionKey = null;
        MirrowenHelper.Init();
        Await(AurikHelper.InitAsync());
        Settle();
    }

    public void BecomeAnotherDevice()
    {
        Preferences.DeleteKey(LoginRecord.Key);
        AurikHelper.Info = null;
        AurikHelper.LoggedInType = LoginBridge.TYPE.NONE;
        MirrowenHelper.DeviceId = MirrowenHelper.LastUpdatedAt = "NONE";
        Restart();
    }

    public void SignInUnlessSignedIn()
    {
        if (!AurikHelper.IsSocialLoggedIn && Await(AurikHelper.SocialLogin(Bridge.Type)) is var result && result.IsSuccess())
        {
            Await(MirrowenHelper.SyncWithInitLoginResult(result, Bridge.Type));
        }

        Settle();
    }

    public void Upload(params UploadClientDataParam[] records)
    {
        MirrowenHelper.UploadClientDatas(records);
        Settle();
    }

    public void Settle()
    {
        Await(CloudStartup.Work);
        Await(MirrowenHelper.Sending);
        Until(() => !ScreenLock.IsLock);
    }

    /// <summary>What has failed is tried again while the player stands on the map.</summary>
    public void AwaitSaved() => Until(() => MirrowenHelper.IsEverythingSaved);

    /// <summary>A failure may be asserted in the log, but must throw nothing.</summary>
    public void ExpectTheFaultWasMet()
    {
        Assert.False(server.Faults.IsPending);
        Assert.DoesNotContain(host.Log, line => line.Kind == LogKind.Exception);
        host.TakeErrors();
    }

    public T Await<T>(Task<T> task)
    {
        Await((Task)task);
        return task.Result;
    }

    public void Await(Task task)
    {
        Until(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    // A silence keeps them for a while.
    void AwaitFreeLines()
    {
        Await(QorvPlatform.Aurik.Backend.Line.Ended);
        Await(QorvPlatform.Mirrowen.Backend.Line.Ended);
        Await(QorvPlatform.Yorvick.Backend.Line.Ended);
    }

    void Until(Func<bool> condition) => host.Until(() => condition() || Tend(), seconds: TimeOutSec - 10);

    bool Tend()
    {
        if (Scene.IsSettled && Scene.currentPopup?.Get<SelectDataPopupHandler>() is { } question && question.Close(Choice))
        {
            TimesAsked++;
        }

        // A notice of a claim without an answer, which is made up for on the bare map.
        if (Scene.IsSettled && Scene.currentPopup?.Get<AlertPopupHandler>() is { } notice)
        {
            notice.Close();
        }

        if (Screen.Tappable("QuitGame") is { } quit)
        {
            TimesDisplaced++;
            quit.Clicked!();
        }

        if (isSilenceOrdered && !server.Faults.IsPending)
        {
            isSilenceOrdered = false;
            SitOutTheTimeOut();
        }

        Thread.Sleep(Scene.currentScene != null && Scene.IsSettled ? 1 : 0);
        return false;
    }

    // In frames just short enough to count as waiting.
    void SitOutTheTimeOut()
    {
        for (var end = Time.RealSinceStart + TimeOutSec; Time.RealSinceStart < end; host.Step())
        {
            host.Clock.Advance(TimeSpan.FromSeconds(0.4));
        }
    }
}
