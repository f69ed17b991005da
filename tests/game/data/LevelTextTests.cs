/*
 * Checks the text form of the game's data: how JsonWriter and JsonReader treat levels, and which
 * faulty sources are refused. The tests for bad files write a sound sample, spoil it by replacing
 * one piece of text, and expect MasterCompiler.Read to throw a LevelDataException that begins with
 * the path of the spoiled file. The board tests need no files and hand a level straight to
 * LevelCheck.Problems. Each test makes its own levels or folder, so they can run in any order.
 */
namespace Tests;

public class LevelTextTests
{
    /// <summary>
    /// The key is left out of the text, and so are members of the board condition that were not
    /// set, while the empty item list is written as []. The clear condition appears in full with
    /// its defaults.
    /// </summary>
    [Fact]
    public void ALevelIsWrittenInTheEditorsLayout()
    {
        var level = new Data.Level
        {
            key = "packages.Episode1.levels.0",
            author = "김 \"a\": b",
            bubbles = [new Bubble(0, 2, 1, BubbleType.Baby)],
            boardCondition = new BoardCondition { color = [0, 1], item = [] },
        };

        var expected = """
            {
            →"author":"김 \"a\": b",
            →"num":0,
            →"bubbles":[
            →→{
            →→→"x":0,
            →→→"y":2,
            →→→"c":1,
            →→→"t":1000
            →→}
            →],
            →"clearCondition":{
            →→"moveCount":40,
            →→"isAllBurst":true,
            →→"isGetBaby":false,
            →→"getBabyCount":0,
            →→"isKillWolf":false,
            →→"wolfTurn":0,
            →→"wolfBubbleCount":0,
            →→"isGetCarrot":false,
            →→"getCarrotCount":0,
            →→"carrotTotalCount":0
            →},
            →"boardCondition":{
            →→"color":[
            →→→0,
            →→→1
            →→],
            →→"item":[]
            →},
            →"isHardLevel":false,
            →"levelNumber":0,
            →"isRewardAnimation":false
            }
            """;
        // Each arrow stands for one tab, which would be hard to see in the source. The line breaks
        // are made alike so that the result does not depend on how the source is stored.
        Assert.Equal(expected.Replace('→', '\t').ReplaceLineEndings("\n"), JsonWriter.Serialize(level));
    }

    [Fact]
    public void KeysArePathsFromWhatIsWritten()
    {
        Data.Level?[] levels = [new() { author = "" }, null, new()];

        var text = JsonWriter.Serialize(levels);

        // The null keeps its place in the array, so the level behind it has the key "2" and not
        // "1".
        Assert.Equal(["0", null, "2"], JsonReader.Deserialize<Data.Level?[]>(text).Select(level => level?.key));
        Assert.DoesNotContain("author", text);
        Assert.DoesNotContain("bubbles", text);

        // Called only for what it does to the objects: writing sets their keys. The level that was
        // "2" in the bare array is now the first of a package, which goes by its name instead of
        // its index.
        JsonWriter.Serialize(new Data.Package[] { new() { name = "Episode7", levels = [levels[2]!] } });
        Assert.Equal("Episode7.levels.0", levels[2]!.key);
    }

    [Fact]
    public void MissingMembersKeepTheirDefaultsAndUnknownOnesAreIgnored()
    {
        // A null counts like a missing member, so the board condition is still an object, only
        // with nothing set. A clear condition given in part keeps 40 moves and isAllBurst for the
        // rest.
        var level = JsonReader.Deserialize<Data.Level>(
            """ { "future": {"a": [1]}, "boardCondition": null, "clearCondition": {"wolfTurn": 3}, "num": 4 } """);

        Assert.Equal((4, 40, true, 3),
            (level.num, level.clearCondition.moveCount, level.clearCondition.isAllBurst, level.clearCondition.wolfTurn));
        Assert.Empty(level.bubbles);
        Assert.Null(level.boardCondition.color);
    }

    /// <summary>
    /// Each row replaces the sound text wherever it occurs in the file. A misspelled "bubbles" is
    /// reported as missing, since unknown members are ignored. Asking for a baby makes a second
    /// mission because isAllBurst is on by default. The last row breaks the text off in the middle,
    /// and its empty complaint fits any message, so only the file's name is tested there.
    /// </summary>
    [Theory]
    [InlineData("\"bubbles\"", "\"bobbles\"", "\"bubbles\" is missing")]
    [InlineData("\"color\"", "\"colour\"", "\"color\" is missing")]
    [InlineData("\"t\":0", "\"t\":77", "unknown kind 77")]
    [InlineData("\"x\":1,", "\"x\":0,", "two bubbles share")]
    [InlineData("\"x\":1,", "\"x\":11,", "off the grid")]
    [InlineData("\"c\":1,", "\"c\":31,", "color Yellow")]
    [InlineData("\"c\":1,", "\"c\":7,", "color code 7")]
    [InlineData("\"moveCount\":40", "\"moveCount\":\"many\"", "moveCount")]
    [InlineData("\"moveCount\":40", "\"moveCount\":0", "no moves")]
    [InlineData("\"isGetBaby\":false", "\"isGetBaby\":true", "more than one mission")]
    [InlineData("20,", "40,", "starScore")]
    [InlineData("\"starScore\"", "\"item\":[0,2,2],\"starScore\"", "repeats a booster")]
    [InlineData("\"starScore\"", "\"startColor\":[2],\"starScore\"", "color Blue")]
    [InlineData("\"bubbles\":[", "\"bubbles\":[null,", "holds a null")]
    [InlineData("\"isRewardAnimation\":false", "\"isRew", "")]
    public void ABadTextIsRefusedByName(string sound, string broken, string complaint)
    {
        using var temp = new TempFolder();
        // The middle one of three files is spoiled, so an error that named just the first or the
        // last would be noticed.
        var file = SampleLevels.WriteEpisode(temp.Path, 3).FileOf(1);
        File.WriteAllText(file, File.ReadAllText(file).Replace(sound, broken));

        var error = Assert.Throws<LevelDataException>(() => MasterCompiler.Read(temp.Path, DataSet.Master));

        Assert.StartsWith(file, error.Message);
        Assert.Contains(complaint, error.Message);
    }

    /// <summary>
    /// Unlike in a level, a misspelled member is here named in the complaint itself, as with 'box'
    /// and 'sucesscount'.
    /// </summary>
    [Theory]
    [InlineData("packages.txt", "\"boxState\":\"1\"", "\"boxState\":\"4\"", "Episode1 has the unknown boxState '4'")]
    [InlineData("packages.txt", "\"boxState\"", "\"theme\":\"ocen\", \"boxState\"", "Episode1 has the unknown theme 'ocen'")]
    [InlineData("packages.txt", "\"boxState\"", "\"box\"", "'box'")]
    [InlineData("achievements.txt", "FirstPlay", "FirstGame", "'k' has the unknown goal 'FirstGame'")]
    [InlineData("achievements.txt", "FirstPlay", "ClearPackage", "'k' has the unknown goal 'ClearPackage' of 'Wolf'")]
    [InlineData("achievements.txt", ":1", ":0", "'k' has a successcount of 0")]
    [InlineData("achievements.txt", "successcount", "sucesscount", "'sucesscount'")]
    public void ABadListIsRefusedByName(string name, string sound, string broken, string complaint)
    {
        using var temp = new TempFolder();
        SampleLevels.WriteEpisode(temp.Path, 1);
        var sources = new LevelSources(temp.Path, DataSet.Master);
        // The target "Wolf" passes with FirstPlay but not with ClearPackage, on which the fifth
        // row relies.
        LevelText.Write(sources.AchievementList, new Data.Achievement[]
        {
            new() { achievementkey = "k", successmethod = "FirstPlay", successtarget = "Wolf", successcount = 1 },
        });
        // The sound sources have to compile first. Otherwise the error below might come from
        // something other than the replaced text.
        Assert.Single(MasterCompiler.Read(temp.Path, DataSet.Master).achievements);
        var file = Path.Join(sources.SetFolder, name);
        File.WriteAllText(file, File.ReadAllText(file).Replace(sound, broken));

        var error = Assert.Throws<LevelDataException>(() => MasterCompiler.Read(temp.Path, DataSet.Master));

        Assert.StartsWith(file, error.Message);
        Assert.Contains(complaint, error.Message);
    }

    /// <summary>
    /// A slash begins a new row of the board, and a null complaint means that the level has to
    /// pass. Some rows differ in a single bubble: "Br M/M" cannot be won but "Br M/r" can, and the
    /// same goes for "r r M r" and "r r r r" above the same wolf board.
    /// </summary>
    [Theory]
    [InlineData(Mission.AllBurst, "r Br", "1 of Baby")]
    [InlineData(Mission.AllBurst, "r/. . . g", "nothing holds")]
    [InlineData(Mission.GetBaby, "r r", "0 of Baby")]
    [InlineData(Mission.GetBaby, "Br M/M", "cannot be won")]
    [InlineData(Mission.GetBaby, "Br M/r", null)]
    [InlineData(Mission.GetBaby, "r r r/M M/M Br M/M M", null)]
    [InlineData(Mission.KillWolf, "r r/r/X", "over the edge")]
    [InlineData(Mission.KillWolf, "r r M r/./. . X", "cannot be won")]
    [InlineData(Mission.KillWolf, "r r r r/./. . X", null)]
    public void ABoardThatCannotBePlayedOrWonIsRefused(Mission mission, string board, string? complaint)
    {
        var level = SampleLevels.Make(board.Replace('/', '\n'));
        // isAllBurst has to be switched off for the other missions, as it is on by default and
        // would count as a second one.
        level.clearCondition = mission switch
        {
            Mission.GetBaby => new() { isAllBurst = false, isGetBaby = true, getBabyCount = 1 },
            Mission.KillWolf => new() { isAllBurst = false, isKillWolf = true, wolfTurn = 5, wolfBubbleCount = 2 },
            _ => new(),
        };

        var problems = LevelCheck.Problems(level);

        if (complaint == null)
        {
            Assert.Empty(problems);
        }
        else
        {
            // Single also demands that one fault does not bring up further complaints.
            Assert.Contains(complaint, Assert.Single(problems));
        }
    }
}
