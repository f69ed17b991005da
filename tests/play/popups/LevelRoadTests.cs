/*
 * Follows one win and one loss through the chain of popups, starting on the map at level 4 and
 * waiting for most popups by name before clicking. The levels are first rebuilt as tiny boards, so
 * that PlayLevel wins the one with five moves and loses the one with a single move. Each rebuild
 * has to come before the click on Play.
 */
namespace Tests;

/// <summary>The level popups between the real map and the real play scene, by their own buttons.</summary>
public class LevelRoadTests
{
    [Fact]
    public void AWinLeadsFromReadyOverClearToTheNextLevel() => Fresh.Run(host =>
    {
        host.StartAt(4);
        LevelTool.AllLevels[3].Rebuild("r r", moves: 5);
        host.Click("Level 4");
        host.Click("Play");
        host.UntilPopup("ReadyRibbonPopup");
        host.PlayLevel();
        host.UntilPopup("ClearRibbonPopup");
        host.UntilPopup("ClearPopup");
        host.Click("Next");
        host.UntilPopup("ReadyPopup");
        Assert.Equal("Level 5", Scene.currentPopup!.GetInChildren<Panel>()!.Title.Text);

        LevelTool.AllLevels[4].Rebuild("r r", moves: 5);
        host.Click("Play");
        host.UntilPopup("ReadyRibbonPopup");
        host.PlayLevel();
        host.UntilPopup("ClearPopup");
        host.Click("Replay");
        host.UntilPopup("ReadyRibbonPopup");
        // levelNumber counts from zero, so 4 is the level titled "Level 5". No shots taken shows
        // that the replay is a new round.
        Assert.Equal((4, 0), (Playing.Ctrl.Level!.levelNumber, Playing.Ctrl.Round.ShotCount));

        host.PlayLevel();
        host.UntilPopup("ClearPopup");
        host.Click("Next");
        host.UntilPopup("ReadyPopup");
        Assert.Equal("Level 6", Scene.currentPopup!.GetInChildren<Panel>()!.Title.Text);
    });

    [Fact]
    public void ALossLeadsOverContinueAndFailToARetryAndOutByTheMenu() => Fresh.Run(host =>
    {
        host.StartAt(4);
        LevelTool.AllLevels[3].Rebuild("g b g b g b g b g b", moves: 1);
        host.Click("Level 4");
        host.Click("Play");
        host.UntilPopup("ReadyRibbonPopup");
        host.PlayLevel();
        host.Click("Play on");
        host.Until(() => Playing.Ctrl.Round.MovesLeft == 5);

        ShootStraightUp(host, shots: 5);
        host.UntilPopup("ContinuePopup");
        // The first continue was free; the second one in the same level costs 35.
        Assert.Contains("35", Screen.Texts);
        // The first close only brings up the warning, the second gives up.
        host.Click("Close");
        host.Click("Close");
        host.Click("Retry");
        host.UntilPopup("ReadyRibbonPopup");
        Assert.Equal((4, 100), (HeartSystem.CurrentCount, Wallet.GetItemCount(ItemId.Coin)));

        host.UntilAiming();
        host.Click("Menu");
        host.Click("Leave");
        host.UntilScene(WorldSceneHandler.SceneName);
        host.Run(3);
        host.Escape();
        host.Click("Quit");
        host.Until(() => Application.IsQuitRequested);
    });

    /// <summary>
    /// Waits before each shot until the game takes aim again; a wait that fails stops the test here
    /// instead of losing a shot unnoticed.
    /// </summary>
    static void ShootStraightUp(HeadlessHost host, int shots)
    {
        for (var shot = 0; shot < shots; shot++)
        {
            Assert.True(host.UntilAiming());
            host.Click(Playing.Ctrl.PointAt(0));
        }
    }
}
