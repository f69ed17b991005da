/*
 * Tries the operations of LevelFileManager on real files in a temporary folder. Open points the
 * static TextRoot there and writes four levels whose authors are their numbers, so it has to come
 * before Apply, which carries out one operation by name with a level by author "x". The order of
 * the authors then shows which levels moved. Further tests see to it that a failure leaves the
 * files as they were, that a package can be merged and split again, and that paths follow the data
 * set.
 */
namespace Tests;

public class LevelFileManagerTests
{
    const string Episode = "episode1";

    /// <summary>
    /// The last value gives the authors by position. Inserting at 2 moves the old levels 2 and 3 to
    /// 3 and 4, and "new" appends at 4 whether it is given 2 or 9.
    /// </summary>
    [Theory]
    [InlineData("insert", 2, "0 1 x 2 3")]
    [InlineData("insert", 4, "0 1 2 3 x")]
    [InlineData("update", 2, "0 1 x 3")]
    [InlineData("new", 2, "0 1 2 3 x")]
    [InlineData("new", 9, "0 1 2 3 x")]
    [InlineData("delete", 1, "0 2 3")]
    [InlineData("delete", 3, "0 1 2")]
    [InlineData("swap", 3, "3 1 2 0")]
    public void EachOperationLeavesTheFilesNumberedInOrder(string operation, int index, string authors)
    {
        using var temp = new TempFolder();
        var root = temp.Path + "/";
        Fresh.Run(host =>
        {
            var folder = Open(root);

            Apply(operation, index);

            // Index pairs each author with its position, so the number stored in a level has to
            // agree with its place as well.
            Assert.Equal(authors.Split(' ').Index(), folder.LoadAll().Select(level => (level.num, level.author!)));
            // Counting the files finds what loading might pass over, such as a leftover after a
            // deletion.
            Assert.Equal(authors.Split(' ').Length, Directory.GetFiles(folder.Path).Length);
        });
    }

    /// <summary>
    /// The trouble is at level 2 while the operation is asked for at level 0, so the error has to
    /// name the file that failed and not the one addressed.
    /// </summary>
    [Theory]
    [InlineData("insert", "unreadable")]
    [InlineData("delete", "unreadable")]
    [InlineData("insert", "missing")]
    [InlineData("delete", "missing")]
    [InlineData("new", "missing")]
    [InlineData("update", "missing")]
    [InlineData("insert", "unwritable")]
    [InlineData("delete", "unwritable")]
    public void AFailureNamesItsFileAndChangesNone(string operation, string trouble)
    {
        using var temp = new TempFolder();
        var root = temp.Path + "/";
        Fresh.Run(host =>
        {
            var folder = Open(root);
            switch (trouble)
            {
                case "unreadable": File.WriteAllText(folder.FileOf(2), "{"); break;
                case "missing": File.Delete(folder.FileOf(2)); break;
                // A folder that bears this name keeps a file of the same name from being created.
                // GetFiles lists no folders, so it does not disturb the comparison.
                default: Directory.CreateDirectory(folder.FileOf(2) + ".tmp"); break;
            }

            string[] Contents() => [.. Directory.GetFiles(folder.Path).Order().Select(File.ReadAllText)];
            // Taken after the damage is done, so that only the operation itself could make a
            // difference.
            var before = Contents();

            var message = Assert.ThrowsAny<Exception>(() => Apply(operation, 0)).Message;
            // The root ends in a forward slash, so the separators are made alike before the paths
            // are compared.
            Assert.Contains(Path.GetFullPath(folder.FileOf(2)), message.Replace('/', Path.DirectorySeparatorChar));

            Assert.Equal(before, Contents());
        });
    }

    [Fact]
    public void AFileThatCannotBeReplacedTakesBackThoseBeforeIt()
    {
        using var temp = new TempFolder();
        var folder = SampleLevels.WriteEpisode(temp.Path, 2);
        // A folder in the place of level 3 lets the third of the four writes fail, after level 0
        // was replaced and level 2 was added. Both have to be undone: the old author is back in
        // level 0 and only two files remain.
        Directory.CreateDirectory(folder.FileOf(3));
        var other = SampleLevels.Make(author: "x");

        Assert.ThrowsAny<SystemException>(() => folder.Write((0, other), (2, other), (3, other), (1, other)));

        Assert.Equal(["0", "1"], folder.LoadAll().Select(level => level.author));
        Assert.Equal(2, Directory.GetFiles(folder.Path).Length);
    }

    [Fact]
    public void APackageSurvivesMergingAndSplitting()
    {
        using var temp = new TempFolder();
        var root = temp.Path + "/";
        Fresh.Run(host =>
        {
            var folder = Open(root);
            var texts = folder.Files.Order().Select(File.ReadAllText).ToList();
            File.WriteAllText(folder.Path + "/notes.txt", "no level");
            Assert.Null(LevelFileManager.GetPackageFilepath(0));

            LevelFileManager.MergeLevel2Package();
            JsonFileSystem.Installed = new ResourceFileSystem();
            var merged = JsonReader.Deserialize<Data.Level?[]>(JsonFileSystem.Read("Episode1_package"));
            Assert.Equal(["0", "1", "2", "3", null], merged.Select(level => level?.key));
            // Still four, although notes.txt lies beside the levels and the merged array has a
            // fifth entry without a key.
            Assert.Equal(4, LevelFileManager.GetLevelLength(Episode));

            // The fifth level is not in the package, so splitting has to take it away again.
            Apply("new", 9);
            LevelFileManager.SplitPackage2Level();
            Assert.Equal(4, LevelFileManager.GetLevelLength(Episode));

            // Splitting also has to work without the folder and to give back the very texts from
            // before the merge.
            Directory.Delete(folder.Path, recursive: true);
            LevelFileManager.SplitPackage2Level();
            Assert.Equal(texts, folder.Files.Order().Select(File.ReadAllText));
            Assert.Throws<LevelDataException>(() => LevelFileManager.SplitPackage2Level("episode2"));
        });
    }

    [Fact]
    public void PathsFollowTheDataSetAndThePackageName() => Fresh.Run(host =>
    {
        Preferences.SetString("DataSet", "B");
        Assert.Equal("assets/Data/text/B/split/", LevelFileManager.GetSplitRootFilepath());
        Preferences.SetString("DataSet", "");
        Assert.Equal("assets/Data/text/", LevelFileManager.GetSplitRootFilepath());
        // The index is the number in the name less one. A name without a number gives -1.
        Assert.Equal([11, -1, -1],
            new[] { "episode12", "episodeX", "ep" }.Select(LevelFileManager.GetPackageIndexFromPackageName));
    });

    static LevelFolder Open(string root)
    {
        LevelFileManager.TextRoot = root;
        return SampleLevels.WriteEpisode(root, 4);
    }

    /// <summary>
    /// Insert, update and new reach Save under their own names. Delete and swap make no use of the
    /// level, and swap always exchanges with level 0.
    /// </summary>
    static void Apply(string operation, int index)
    {
        var level = SampleLevels.Make(author: "x");
        level.num = index;
        switch (operation)
        {
            case "delete": LevelFileManager.DeleteLevel(Episode, index); break;
            case "swap": LevelFileManager.ChangeLevel(Episode, 0, index); break;
            default: LevelFileManager.Save(Episode, index, level, operation); break;
        }
    }
}
