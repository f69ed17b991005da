/*
 * Follows the game from its first frame to its first scene, both when all is well and when
 * something is damaged, missing, slow or failing. BareGame gives a light start for most tests, and
 * QuibBloomGame the full one. Tests of saved state run several hosts on one folder, so each run
 * finds what the one before has left. Tests of damaged assets first point Resources.Root at a copy
 * made by UseCopyOfAssets, which has to happen before anything is loaded.
 */
using System.Text;

namespace Tests;

public class StartupTests
{
    [Fact]
    public void TheFirstStartAsksForTheTermsAndLaterOnesGoStraightOn()
    {
        // Four starts share this folder: a new player, one who has cleared nothing yet, one with
        // progress, and one whose account was deleted.
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            BareGame.Start(host);
            host.Run(20);
            // Even after 20 seconds nothing may be initialised, because the player has not yet
            // agreed to the terms.
            Assert.False(Platform.IsInitialized);
            Assert.Null(Scene.currentScene);

            host.Click("TermsAgree");
            host.Click("StartPlaying");
            BareGame.WaitForFirstScene(host);

            Assert.Equal("PlayScene", Scene.currentScene!.Name);
            Assert.True(Director.IsInitialized);
            Assert.False(ScreenLock.IsLock);
            Assert.True(ZNSoundHelper.IsPlaying(Director.MainTheme));
            Assert.True(DataContainer<Data.Root>.Data.userdata.record.isFirstPlay);
        }, folder.Path);

        Fresh.Run(host =>
        {
            BareGame.Start(host);
            BareGame.WaitForFirstScene(host);
            Assert.Equal("PlayScene", Scene.currentScene!.Name);
            // This progress is what sends the next start to the map instead of straight into a
            // level.
            LevelTool.SetClearedUntil(LevelTool.AllLevels[1]);
        }, folder.Path);

        Fresh.Run(host =>
        {
            BareGame.Start(host);
            BareGame.WaitForFirstScene(host);
            Assert.Equal("WorldScene", Scene.currentScene!.Name);
            Assert.Equal(1, DataContainer<Data.Root>.Data.currentLevel.levelNumber);
            // Read by the next start, which must drop the progress and ask for the terms again.
            Preferences.SetInt("ACCOUNT_DELETED", 1);
        }, folder.Path);

        Fresh.Run(host =>
        {
            BareGame.Start(host);
            host.Until(() => Screen.Tappable("TermsAgree") != null);
            Assert.False(LevelTool.AllLevels[0].record.isClear);
        }, folder.Path);
    }

    /// <summary>Such as that of a cloud sync, which waits for the map where the player has gone on elsewhere.</summary>
    [Fact]
    public void ALockShowsItsCurtainOnlyOnceTheTitleHasGone() => Fresh.Run(host =>
    {
        Platform.IsTOSAgreed = true;
        BareGame.Start(host);
        host.Until(() => LoadingScene.IsShown);
        // Taken while the title is still shown, and held to the end of the test so that the
        // curtain has a reason to appear.
        using var hold = ScreenLock.Hold(ScreenLock.DefaultMessage);
        // Stops at whichever comes first. The curtain must not be that one, but has to follow once
        // the title is gone.
        host.Until(() => IsDark() || !LoadingScene.IsShown);
        Assert.False(IsDark());
        host.Until(IsDark);

        // The message alone is not enough, as its label may exist on a backdrop that is still
        // fully transparent.
        static bool IsDark() => World.Root.GetAll<Label>().Any(
            label => label.Text == ScreenLock.DefaultMessage && label.Parent is Backdrop { Alpha: > 0 });
    });

    [Fact]
    public void ADeletedAccountIsNamedInNoFile()
    {
        const string id = "id of the player";
        using var folder = new TempFolder();
        Fresh.Run(_ =>
        {
            Preferences.SetString("Name", id);
            Preferences.SetInt("ACCOUNT_DELETED", 1);
        }, folder.Path);
        // Copies of damaged files and the side files of a database can hold the id as well, so
        // they have to go too.
        string[] traces = ["preferences.db.damaged", "preferences.db.damaged-2", "analyticsvarrowsender.db",
            "analyticsvarrowsender.db-wal", "analyticsvarrowsender.db.damaged"];
        Assert.All(traces, name => File.WriteAllText(folder.File(name), id));
        // Shows that the id really is in the save and that the search finds it. Without this, the
        // empty result at the end would prove nothing.
        Assert.Contains(folder.File("preferences.db"), FilesWith(id));

        Fresh.Run(host => BareGame.Start(host), folder.Path);

        Assert.Empty(FilesWith(id));

        // Compares raw bytes, because the databases are not text. It looks only at files directly
        // in the folder.
        IEnumerable<string> FilesWith(string text) =>
            Directory.GetFiles(folder.Path).Where(file => File.ReadAllBytes(file).AsSpan().IndexOf(Encoding.UTF8.GetBytes(text)) >= 0);
    }

    [Fact]
    public void DamagedLevelDataIsSaidOnceAndOnScreen()
    {
        using var assets = new TempFolder();
        var root = assets.Path;
        Fresh.Run(host =>
        {
            // Keeps the first 50,000 bytes of the level data, so that it ends in the middle.
            UseCopyOfAssets(root, "Root_", bytes => bytes[..50_000]);
            Platform.IsTOSAgreed = true;
            host.Start(new QuibBloomGame());
            host.Click("Quit");

            Assert.True(Application.IsQuitRequested);
            // A single error, although the broken data also stops the start and is shown on the
            // screen.
            Assert.Contains("after level", Assert.Single(host.TakeErrors()));
        });
    }

    [Theory]
    [InlineData("ZNConsentLocalization", "[{\"key\":")]
    [InlineData("Catalogue", null)]
    public void ACutOrMissingTextStopsTheStartBeforeTheTerms(string name, string? text) => Fresh.Run(host =>
    {
        Resources.Replace(name, text);
        host.Start(new QuibBloomGame());
        host.Run(6);

        Assert.Contains(Screen.Texts, shown => shown.Contains("install the game again"));
        // The fault must be found before the terms are offered, so neither agreement nor
        // initialisation may have happened.
        Assert.False(Platform.IsInitialized || Platform.IsTOSAgreed);
        Assert.Contains(name, Assert.Single(host.TakeErrors()));
    });

    [Theory]
    [InlineData("art.bytes", true)]
    [InlineData("art.bytes", false)]
    [InlineData("Kanit_700Bold.ttf", true)]
    [InlineData("Baloo2_800ExtraBold.ttf", false)]
    public void CutOrMissingPicturesAndFontsAreFoundBeforeAnythingIsDrawn(string name, bool isCut)
    {
        using var assets = new TempFolder();
        var root = assets.Path;
        Fresh.Run(host =>
        {
            // Either the last 100 bytes are missing or, for null, the whole file. No game is
            // started here: FindFault alone has to notice.
            UseCopyOfAssets(root, name, bytes => isCut ? bytes[..^100] : null);

            Assert.Contains("install the game again", Installation.FindFault());
            Assert.Single(host.TakeErrors());
        });
    }

    [Theory]
    [InlineData(1)]
    [InlineData(30)]
    public void ANormalStartHasNoWarning(int nextLevel) => Fresh.Run(host =>
    {
        host.StartAt(nextLevel);
        host.Run(5);
        Assert.Empty(host.Complaints());
    });

    [Fact]
    public void TheMapHasItsWarmedPool() => Fresh.Run(host =>
    {
        host.StartAt(5);

        // Each item in the settings must have exactly as many prepared copies as its warm-up count
        // says once the map is reached.
        Assert.All(Pool.GetWarmUpInfosFromSetting(), info => Assert.Equal(info.count, Pool.GetPreparedItemCount(info.itemName)));
    });

    [Fact]
    public void AFailingDirectorStepIsPassedOver() => Fresh.Run(host =>
    {
        Preferences.SetInt("QorvPlatform_FacebookLduFlagEnabled", 1);
        // With no SDK to call, its startup step throws. The start must report that once and still
        // finish.
        FacebookInitializer.Sdk = null!;
        BareGame.StartToFirstScene(host);

        Assert.Contains("SocialSdk failed", Assert.Single(host.TakeErrors()));
        Assert.True(Director.IsInitialized);
    });

    [Fact]
    public void AStepThatFailsLateDoesNotKeepTheNextFromRunning() => Fresh.Run(host =>
    {
        List<float> progress = [];
        var ran = false;
        StartupStep[] steps =
        [
            new("Late", async () =>
            {
                // The wait makes the step fail after it has handed back its task, which a catch
                // around the call alone would miss.
                await Frame.Delay(1);
                throw new IOException();
            }),
            new("Next", () => ran = true),
        ];
        host.Await(StartupStep.RunAll(steps, new ProgressRelay(progress.Add)));

        Assert.True(ran);
        // Two steps are worth half each, and the one that failed still counts as done.
        Assert.Equal([0.5f, 1], progress);
        Assert.Single(host.TakeErrors());
    });

    [Fact]
    public void TheBarOnlyGrowsAndStaysShortOfUnfinishedWork() => Fresh.Run(host =>
    {
        var slowService = new TaskCompletionSource();
        // Initialisation has to wait for this task, which stays open until the test completes it.
        Platform.OnCompleteInitialize += _ => slowService.Task;
        Platform.IsTOSAgreed = true;
        BareGame.Start(host);
        var fill = (Sprite)World.Root.Find("bar-fill")!;
        var track = (Sprite)World.Root.Find("bar")!;
        // The loop stores the width after each step, so each frame is compared with the one
        // before. Standing still is allowed, shrinking is not.
        for (var (step, before) = (0, 0f); step < 600; step++, before = fill.Size.X)
        {
            host.Step();
            Assert.True(fill.Size.X >= before);
        }

        // With work left, the bar may be neither almost empty nor almost full, and no scene may
        // have started.
        Assert.InRange(fill.Size.X / track.Size.X, 0.2f, 0.8f);
        Assert.Null(Scene.currentScene);
        slowService.SetResult();
        // The open task was all that held the start back, so the scene must follow within half a
        // second.
        host.Until(() => Scene.currentScene != null, seconds: 0.5);
    });

    /// <summary>
    /// Copies the asset folder and passes files whose path contains the given name through damage.
    /// A null result leaves the file out of the copy.
    /// </summary>
    static void UseCopyOfAssets(string root, string damagedName, Func<byte[], byte[]?> damage)
    {
        foreach (var file in Directory.GetFiles(Resources.Root, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(root, Path.GetRelativePath(Resources.Root, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            if ((file.Contains(damagedName) ? damage(File.ReadAllBytes(file)) : File.ReadAllBytes(file)) is { } bytes)
            {
                File.WriteAllBytes(copy, bytes);
            }
        }

        // Set last, since the loop above still works out its relative paths from the old root.
        Resources.Root = root;
    }
}
