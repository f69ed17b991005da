/*
 * Runs the editor on level files in a temporary folder and checks what its commands leave on disk.
 * The tests cover saving without changes, commands that meet an unreadable or unwritable file,
 * closing with an unsaved drawing, and compiling an episode with unfinished levels. Each one opens
 * the editor on its folder inside a fresh host, clicks buttons by their captions, and then reads
 * the files, the logged errors or the quit flag. The last test compiles the repository's own level
 * texts.
 */
namespace Tests;

public class EditorFileTests
{
    [Fact]
    public void OpeningAndSavingChangesNoShippedLevel()
    {
        using var temp = new TempFolder();
        var root = Repository.CopyLevelTexts(temp.Path);
        Fresh.Run(host =>
        {
            var editor = host.OpenEditor(root);
            // The list is copied first, so the loop does not depend on what opening another
            // package does to levelInfos.
            var places = editor.conditions.levelInfos.ToList();
            Assert.Equal(LevelTool.AllLevels.Count, places.Count);
            foreach (var (package, number, _) in places)
            {
                // LoadLevel gets a number without a package, so the right package has to be open
                // before it.
                if (package != editor.conditions.packageName)
                {
                    editor.Open(package, 1);
                }

                // Level numbers count from one, file indexes from zero.
                var file = LevelFileManager.Sources.Folder(package).FileOf(number - 1);
                var before = File.ReadAllText(file);
                editor.conditions.LoadLevel(number);

                Assert.True(editor.Save(number - 1, "update"), file);
                // Comparing inside True rather than with Equal lets a failure name the file.
                Assert.True(before == File.ReadAllText(file), file);
            }
        });
    }

    [Fact]
    public void TroubleWithAFileIsShownAndCostsNoLevel()
    {
        using var temp = new TempFolder();
        var root = temp.Path;
        Fresh.Run(host =>
        {
            var folder = SampleLevels.WriteEpisode(root, 4);
            Directory.CreateDirectory(root + "/MASTER/split/drafts");
            var editor = host.OpenEditor(root);
            // The order is fixed by sorting, and a directory with a .tmp name does not appear
            // among the files.
            string[] Contents() => [.. Directory.GetFiles(folder.Path).Order().Select(File.ReadAllText)];
            // A refusal means that an error was logged, the screen names file 2.txt with either
            // path separator, and all files in the folder read as before. The last click serves as
            // the failure message.
            void ExpectRefusal(params string[] clicks)
            {
                var before = Contents();
                Array.ForEach(clicks, name => host.Click(name));
                host.Step(2);
                Assert.NotEmpty(host.TakeErrors());
                Assert.True(Screen.Shows(Path.Combine("episode1", "2.txt")) || Screen.Shows("episode1/2.txt"), clicks[^1]);
                Assert.Equal(before, Contents());
            }

            // Each of these has written another file by the time that it comes to this one.
            Directory.CreateDirectory(folder.FileOf(2) + ".tmp");
            ExpectRefusal("Files", "Insert here");
            ExpectRefusal("Delete", "네");
            editor.conditions.LoadLevel(3);
            ExpectRefusal("Swap");
            Directory.Delete(folder.FileOf(2) + ".tmp");

            // A lone brace is not complete JSON, so reading the file fails although it exists.
            File.WriteAllText(folder.FileOf(2), "{");
            ExpectRefusal("Load");
            ExpectRefusal("Save");
            editor.Open("episode1", 1);
            ExpectRefusal("Level number", "Level 2");
            var sound = File.ReadAllText(folder.FileOf(1));
            File.WriteAllText(folder.FileOf(2), sound);
            host.Click("Load");
            Assert.Equal(("", 3), (editor.Status.Text, editor.editCtrl.GetBubbles().Length));
            // With this file gone the numbering has a gap, and Append must refuse instead of
            // writing past it.
            File.Delete(folder.FileOf(2));
            ExpectRefusal("Append");
        });
    }

    [Fact]
    public void ClosingTheWindowAsksOnlyForAnUnsavedDrawing()
    {
        using var temp = new TempFolder();
        var root = temp.Path;
        Fresh.Run(host =>
        {
            SampleLevels.WriteEpisode(root, 2);
            var editor = host.OpenEditor(root);
            Assert.True(editor.IsSaved);
            editor.editCtrl.OnOccupyBubble(new(5, 0));

            Assert.False(host.CloseWindow());
            host.Click("Stay");
            // The run gives a quit that was merely delayed time to show itself.
            host.Run(1);
            Assert.False(Application.IsQuitRequested);

            // Loading throws the drawing away, so the editor counts as saved until the next bubble
            // is placed.
            host.Click("Load");
            host.Run(1);
            Assert.True(editor.IsSaved);
            editor.editCtrl.OnOccupyBubble(new(6, 0));
            Assert.False(host.CloseWindow());
            host.Click("Close");
            Assert.True(Application.IsQuitRequested);
        });
    }

    [Fact]
    public void AnUnfinishedLevelFailsOnlyTheStrictBuild()
    {
        using var temp = new TempFolder();
        var root = temp.Path;
        Fresh.Run(host =>
        {
            var folder = SampleLevels.WriteEpisode(root, 3);
            var editor = host.OpenEditor(root);
            foreach (var name in new[] { "Files", "Insert here", "Add episode", "넹", "Add episode", "넹" })
            {
                host.Click(name);
            }

            // Adding an episode twice gives just one error, for the attempt that finds no new
            // episode to add.
            Assert.Contains("is no new episode", Assert.Single(host.TakeErrors()));
            File.WriteAllText(folder.FileOf(2), "{");
            List<string> leftOut = [];

            var game = MasterCompiler.Read(root, DataSet.Master, leftOut);

            // The inserted level moves author 1 to index 2, where the brace overwrites it, so
            // authors 0 and 2 remain. The blank level, the broken one and the added episode make
            // the three lines in leftOut.
            Assert.Equal(["0", "2"], Assert.Single(game.packages).levels.Select(level => level.author));
            Assert.Equal(3, leftOut.Count);
            // Without a list to collect them, the same complaints become one exception, a line for
            // each.
            var strict = Assert.Throws<LevelDataException>(() => MasterCompiler.Read(root, DataSet.Master));
            Assert.Equal(leftOut, strict.Message.Split('\n'));
        });
    }

    // The build only warns of these, so this is what keeps one from being shipped.
    [Fact]
    public void NoLevelTextOfTheRepositoryIsFaulty() =>
        Assert.All(MasterFile.DataSets(), dataSet => MasterCompiler.Read(Repository.LevelTexts, dataSet));
}
