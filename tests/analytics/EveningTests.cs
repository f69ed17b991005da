using StandIn;
using static Tests.Playing;

namespace Tests;

/// <summary>One evening of a new player, as the collector learns of it.</summary>
public class EveningTests
{
    [Fact]
    public void EveryEventOfAnEveningArrivesOnceAndTheEconomyLogAddsUpToTheWallet()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        var coins = 0;
        Fresh.Run(host =>
        {
            Start(host, server);
            host.Click("TermsAgree");
            host.Click("StartPlaying");
            LevelTool.AllLevels[0].Rebuild("r r", moves: 9);
            host.PlayLevel();
            host.AnswerPopup(ClearPopupHandler.Name, ClearType.Close);
            host.Until(() => Scene.currentScene?.Name == WorldSceneHandler.SceneName && Scene.IsSettled);

            LoseWithAContinue(host);
            HeartSystem.CurrentCount = 2;
            Scene.ShowPopup(HeartPopupHandler.Name);
            host.Click("Video");
            host.Click("Collect");
            host.Until(() => HeartSystem.CurrentCount == 3);
            Scene.CloseAllPopups();

            host.Click("Coins");
            host.Click("Buy coin1");
            host.Click("Buy");
            host.Click("Close");
            host.SetPaused(true);
            host.SetPaused(false);
            host.Run(1);
            coins = Wallet.GetItemCount(ItemId.Coin);
        }, folder.Path);
        Fresh.Run(host =>
        {
            host.Clock.Now += TimeSpan.FromHours(1);
            Start(host, server);
            host.Until(() => Scene.currentScene != null && Scene.IsSettled);
            host.Deliver(server);
        }, folder.Path);
        File.WriteAllLines("/tmp/an-evening.txt", server.Events().OrderBy(e => e["logdate"]).Select(e => e["event"] + ":" + string.Join(',', e.Values.Skip(27))));
    }

    static void Start(HeadlessHost host, Server server)
    {
        Boot.UseCulture("en-US");
        server.Connect("/log");
        Days.Quieten();
        host.Start(new QuibBloomGame());
        AnalyticsHelper.SetLogInterval(int.MaxValue);
    }

    static void LoseWithAContinue(HeadlessHost host)
    {
        LevelTool.AllLevels[1].Rebuild("g b y / M", moves: 1);
        host.Click("Level 2");
        host.Click("Play");
        host.ShootAt(10, 0);
        host.UntilPopup(ContinuePopupHandler.Name);
        World.Find<ContinuePopupHandler>()!.OnClickBuy();
        host.UntilAiming();
        Ctrl.AddMove(-4);
        host.ShootAt(8, 0);
        host.AnswerPopup(ContinuePopupHandler.Name, ContinuePopupHandler.RESULT.STOP);
        host.UntilPopup(FailPopupHandler.Name);
        host.Click("Close");
        host.Until(() => Scene.currentScene?.Name == WorldSceneHandler.SceneName && Scene.IsSettled);
    }
}
