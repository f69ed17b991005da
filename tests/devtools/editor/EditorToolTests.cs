/*
 * Tests the editor's tools: stacking patterns, generating levels, porting and rearranging merged
 * files, and play tests that return to the editor. All but the pattern test run the editor in a
 * fresh host on a temporary folder and mix button clicks with direct calls. Sample levels carry
 * their starting index as author, which shows where a level ended up after it was moved or copied.
 * The play tests switch scenes, so they wait for the game and then for the editor before they look
 * at any state.
 */
namespace Tests;

public class EditorToolTests
{
    [Fact]
    public void PatternsKeepTheirRowLengthsAndStopPastRowForty()
    {
        static Data.Level Pattern(params int[] rows) => new() { bubbles = [.. rows.Select(y => new Bubble(3, y, 1, 0))] };
        // Counts the bubbles in each row, listing rows in the order in which they first occur.
        static IEnumerable<int> RowLengths(params Data.Level[] patterns) =>
            PatternStack.Shapes(patterns).bubbles.CountBy(bubble => bubble.y).Select(row => row.Value);

        // A filler row goes in where the next pattern would land on a row of the wrong length.
        // Rows 1 and 2 need a full row of 11 above them; the pattern from row 0 would then start
        // on row 3, so a row of 10 moves it to row 4, and the last pattern fits at 5 and 6.
        Assert.Equal([11, 1, 1, 10, 1, 1, 1], RowLengths(Pattern(1, 2), Pattern(0), Pattern(1, 2)));
        // Stacking goes on until forty rows are passed: two patterns of 14 make 28, the third
        // makes 42, and the other three are left out.
        Assert.Equal(42, RowLengths([.. Enumerable.Repeat(Pattern([.. Enumerable.Range(0, 14)]), 6)]).Count());
    }

    [Fact]
    public void WhatChanceMakesCanBePlayed()
    {
        using var temp = new TempFolder();
        var root = Repository.CopyLevelTexts(temp.Path);
        Fresh.Run(host =>
        {
            var editor = host.OpenEditor(root);
            host.Click("Tools");
            foreach (var button in new[] { "Stack some", "Generator" })
            {
                host.Click(button);
                Assert.Empty(LevelCheck.Problems(editor.GetLevel()));
                editor.conditions.selectGeneratorPackageName = GENERATOR_PACKAGE_NAME.HEXA_QUAD;
                host.Click("Pick one");
                Assert.Contains(editor.level, editor.generatorLevel["hexa_quad"]);
                Assert.Empty(editor.generatorLevel.Values.SelectMany(group => group).SelectMany(LevelCheck.Problems));
            }

            // With the group empty there is nothing to pick, and the click after this one finds
            // the button of the message that says so.
            editor.generatorLevel["hexa_quad"].Clear();
            host.Click("Pick one");
            host.Click("확인");
        });
    }

    [Fact]
    public void MergedFilesArePortedAndRearrangedUnderEitherSpelling()
    {
        using var temp = new TempFolder();
        var root = temp.Path;
        Fresh.Run(host =>
        {
            SampleLevels.WriteEpisode(root, 4);
            var editor = host.OpenEditor(root);
            // Writes each level as number:author, so one string shows both order and origin.
            string Authors(string name) =>
                string.Join(' ', PackageFiles.Read(name).Select(level => $"{level.num}:{level.author}"));
            void Port(string list)
            {
                editor.conditions.porting = list;
                editor.conditions.portingPackage = "Best";
                host.Click("Port");
            }

            host.Click("Tools");
            host.Click("Boosters");
            Assert.Equal("NotValid Level : 1, 2, 3, 4, ", editor.Status.Text);
            host.Click("Merge");
            // Levels 4 and 2 have the authors 3 and 1, and they are ported although Episode9 does
            // not exist. The next list names a missing level 5 and the last one no level at all;
            // neither changes Best.
            Port("Episode1_4,Episode9_1,episode1_2");
            Port("Episode1_1,Episode1_5");
            Port("Episode1");
            Assert.Equal(3, host.TakeErrors().Count);
            Assert.Equal("0:3 1:1", Authors("MASTER/Best"));

            // From authors 0 1 2 3, exchanging indexes 1 and 3 gives 0 3 2 1, copying index 1 over
            // 2 gives 0 3 3 1, and deleting index 0 leaves 3 3 1.
            editor.OnChangeLevel(1, 3);
            editor.CopyLevel(2, 1);
            editor.OnDeleteLevel(0);
            Assert.Equal("0:3 1:3 2:1", Authors("MASTER/Episode1"));

            foreach (var set in new[] { "B", "C" })
            {
                // The letter after the number tells which set a level came from once DataTuning
                // has mixed B and C into A.
                PackageFiles.Write(PackageFiles.PathOf($"{set}/Episode25"),
                    [.. Enumerable.Range(611, 30).Select(number => SampleLevels.Make(author: $"{number}{set}"))]);
            }

            EditSceneHandler.DataTuning();
            Assert.Matches("^0:626B 1:627C .* 29:640B$", Authors("A/Episode26"));
        });
    }

    [Fact]
    public void PlayTestsComeBackEvenFromALevelThatIsNotDrawnYet()
    {
        using var temp = new TempFolder();
        var root = temp.Path;
        Fresh.Run(host =>
        {
            SampleLevels.WriteEpisode(root, 2);
            var editor = host.OpenEditor(root);
            // New selects level 2 without loading its drawing, and the solver must then not leave
            // the editor.
            editor.conditions.New(2);
            editor.OnSolver(99);
            Assert.False(Scene.IsSceneChanging);

            editor.conditions.LoadLevel(2);
            host.Click("Tools");
            host.Click("Solver");
            host.Until(() => PlaySceneHandler.Current != null);
            // Level 2 is the sample with author 1, because authors count from zero.
            Assert.Equal("1", PlaySceneHandler.Current!.puzzleCtrl.Level!.author);
            host.UntilEditor();

            editor.conditions.starCount = [0, 500, 900];
            host.Click("Play");
            // The clear is reported only after the board is idle and the scene change has settled.
            host.Until(() => PlaySceneHandler.Current?.puzzleCtrl.IsIdle == true && Scene.IsSettled);
            PlaySceneHandler.Current!.OnClear(new ScoreInfo { star = 3 });
            host.Click("Next", seconds: 30);
            host.UntilEditor();

            Assert.Equal((2, 3), (editor.conditions.levelNumber, editor.editCtrl.GetBubbles().Length));
            // A level won in a play test must not count as the player's progress.
            Assert.Equal(0, DataContainer<Data.Root>.Data.ClearLevelCount());
        });
    }

    [Fact]
    public void WhatTheAuthorHasChosenOutlastsASaveAndAPlayTest()
    {
        using var temp = new TempFolder();
        var root = temp.Path;
        Fresh.Run(host =>
        {
            SampleLevels.WriteEpisode(root, 2);
            var editor = host.OpenEditor(root);
            editor.conditions.LoadLevel(2);
            editor.conditions.starCount = [0, 500, 900];
            // The keys move zoom and scroll away from their starting values, so a reset by Save,
            // Load or Play would show.
            foreach (var key in new[] { Key.Left, Key.Down })
            {
                using var held = host.Hold(key);
                host.Step(3);
            }

            host.Click("Files");
            host.Click("Metal brush");
            // The snapshot holds the brush in both places that store it, the view, the level
            // number and whether the Files buttons are on screen.
            var chosen = Chosen();
            foreach (var command in new[] { "Save", "Load" })
            {
                host.Click(command);
                host.Step(2);
                // The command is part of the compared pair so that a failure tells which one lost
                // the choice.
                Assert.Equal((command, chosen), (command, Chosen()));
            }

            host.Click("Play");
            host.Until(() => PlaySceneHandler.Current?.puzzleCtrl.IsIdle == true && Scene.IsSettled);
            host.Escape();
            host.UntilEditor();
            Assert.Equal(chosen, Chosen());

            (int, int, float, float, int, bool) Chosen() => (editor.editCtrl.currentBubble.t, editor.currentBubble.bubbleInfo!.t,
                editor.editCtrl.board.Y, editor.editCtrl.board.Zoom, editor.conditions.levelNumber,
                Screen.Tappable("Append") != null);
        });
    }
}
