using StandIn;

namespace Tests;

/// <summary>
/// Plays the real game while the answers to what it asks are lost, or the work is done after the game has given up waiting.
/// What the player reads meanwhile has to be true, and all that was wrong is told at the end.
/// </summary>
sealed class UnheardPlayer(HeadlessHost host, Server server)
{
    /// <summary>For <c>server.Connect</c>. The screens run faster than the sockets, so that it is longer than a player's.</summary>
    public const int TimeOutSec = 200;

    const double FrameSeconds = 0.4;

    /// <summary>Each says that nothing was done, or that something else was.</summary>
    static readonly string[] Denials =
    [
        "could not be completed", "did not work", "Waiting for a team join request", "You must leave your team",
        "already joined another", "has changed", "received this gift",
    ];

    readonly List<string> faults = [];

    /// <summary>Nothing else goes through either, until the player has read what there is to read.</summary>
    public bool IsLineDead { get; init; }

    public void ExpectNoLie() => Assert.True(faults is [], string.Join('\n', faults));

    /// <summary>The server does the work, and nobody hears of it.</summary>
    /// <param name="path">The request that the act leads to.</param>
    /// <param name="isTrue">Screen, device and server agree. Asked again and again for a minute.</param>
    /// <param name="act">What the player does.</param>
    public void Lose(string path, Func<bool> isTrue, Action act)
    {
        server.Faults.Next(path, Fault.CutAfter);
        server.Faults.Otherwise = _ => IsLineDead && !server.Faults.IsPending ? Fault.CutBefore : null;
        act();
        host.UntilReal(() => !server.Faults.IsPending);
        if (IsLineDead)
        {
            server.Faults.DropSockets();
        }

        var read = Read(seconds: 4);
        server.Faults.Otherwise = null;
        Expect(path, isTrue, read);
    }

    /// <summary>The server does the work after the game's time for it is out.</summary>
    /// <param name="path">The request that the act leads to.</param>
    /// <param name="isTrue">Screen, device and server agree. Asked again and again for a minute.</param>
    /// <param name="act">What the player does.</param>
    /// <param name="meanwhile">What the player does between the time-out and the work.</param>
    public void Delay(string path, Func<bool> isTrue, Action act, Action? meanwhile = null)
    {
        var late = server.Faults.Hold(path);
        try
        {
            act();
            host.UntilReal(() => late.HasArrived, what: path);
        }
        catch (TimeoutException never)
        {
            // What went wrong before keeps it back.
            faults.Add($"{path} was not sent: {never.Message}");
            server.Faults.Clear();
            return;
        }

        SitOutTheTimeOut();
        var read = Read(seconds: 4);
        if (ScreenLock.IsLock && !SystemDialog.IsAnyOpen)
        {
            faults.Add($"{path}: the player still waits under a lock");
        }

        Follow(late, path, isTrue, meanwhile, read);
    }

    /// <summary>The line is so bad that the player's time is out before all is done, and then it is good again.</summary>
    /// <param name="what">The act's name.</param>
    /// <param name="isTrue">Screen, device and server agree. Asked again and again for a minute.</param>
    /// <param name="act">What the player does.</param>
    /// <param name="recover">Ends the bad time.</param>
    public void CutShort(string what, Func<bool> isTrue, Action act, Action recover)
    {
        act();
        var read = Read(seconds: 1);
        while (ScreenLock.IsLock)
        {
            read.UnionWith(Read(seconds: 0.5));
        }

        read.UnionWith(Read(seconds: 4));
        recover();
        Expect(what, isTrue, read);
    }

    /// <summary>The server does the work of a request that nobody waits for any longer.</summary>
    public void Follow(HeldCall late, string path, Func<bool> isTrue, Action? meanwhile, HashSet<string>? read = null)
    {
        meanwhile?.Invoke();
        read = [.. read ?? [], .. Read(seconds: 4)];
        late.Release();
        host.UntilReal(() => late.IsOver, what: path);
        Expect(path, isTrue, read);
    }

    /// <summary>In frames just short enough to count as waiting.</summary>
    public void SitOutTheTimeOut()
    {
        for (var end = Time.RealSinceStart + TimeOutSec; Time.RealSinceStart < end; Thread.Sleep(1))
        {
            host.Clock.Advance(TimeSpan.FromSeconds(FrameSeconds));
            host.Step();
        }
    }

    /// <summary>What has failed is tried again there.</summary>
    public bool IsOnMap()
    {
        if (Array.Find(["QuitGame", "Quit Game", "Ok", "OK"], way => Screen.Tappable(way) != null) is { } way)
        {
            host.Click(way);
        }
        else if (Scene.currentPopup != null && Scene.IsSettled)
        {
            Scene.CloseAllPopups();
        }

        return Scene.currentPopup == null || Application.IsQuitRequested;
    }

    public void SignIn(string name)
    {
        Press("Settings", "Connect", "Sign in");
        host.Type(name);
        Press("TestSignIn");
    }

    public void DeleteAccount()
    {
        Press("Settings", "DeleteAccount", "DeleteData", "DeleteSubscription", "Continue");
        host.Type("DELETE");
        Press("DeleteAgree");
    }

    /// <summary>For the account's dialogs too, which lie above the lock.</summary>
    public void Press(params string[] buttons)
    {
        foreach (var button in buttons)
        {
            host.UntilReal(() => Screen.Tappable(button) != null, what: button);
            host.Run(0.5);
            host.Click(button);
            host.Run(0.5);
        }
    }

    public static void MakeRicher(Dictionary<string, string> objects) =>
        objects["walletdata"] = $$"""[{"id":"quibcoin","count":{{Wallet.GetItemCount(ItemId.Coin) + 9000}}}]""";

    /// <summary>The name opens an account with the device's progress and more coins.</summary>
    public void CreateRicherAccount(string name)
    {
        var account = server.Get<AccountService>().CreateLinked("FACEBOOK", name).UserId;
        server.Get<CloudService>().Edit(account, objects =>
        {
            MirrowenHelper.SerializeAllClientData().ToList().ForEach(held => objects.Add(held.Key, held.Value));
            MakeRicher(objects);
        });
    }

    void Expect(string path, Func<bool> isTrue, HashSet<string> read)
    {
        try
        {
            host.UntilReal(
                () =>
                {
                    read.UnionWith(Read(seconds: 0.1));
                    return isTrue();
                },
                what: path);
            CloudTruth.ExpectNoLie(server);
        }
        catch (Exception untrue) when (untrue is TimeoutException or Xunit.Sdk.XunitException)
        {
            faults.Add($"{path}: {untrue.Message}");
        }

        faults.AddRange(
            from text in read
            where Denials.Any(text.Contains)
            select $"{path}: '{text}'");
        host.TakeErrors();
    }

    HashSet<string> Read(double seconds)
    {
        HashSet<string> read = [];
        for (var end = Time.Now + seconds; Time.Now < end; Thread.Sleep(1))
        {
            host.Step(2);
            read.UnionWith(Screen.Texts);
        }

        return read;
    }
}
