/*
 * Checks the compiled master file, whose bytes MasterWriter makes and MasterReader or
 * MasterFile.Load takes back. SmallRoot supplies the data for most tests, which compare a round
 * trip, read the bytes with the ProtoBuf library, and cut or extend them. The last test goes the
 * whole way instead: it compiles two data sets from text and switches between them while the game
 * runs.
 */
using ProtoBuf;

namespace Tests;

public class MasterFileTests
{
    /// <summary>
    /// The numbers mostly differ from each other and from the defaults, so that a field lost or
    /// exchanged shows up. The values 200 and 70,000 need more than one byte as varints, "é" needs
    /// two in UTF-8, and -8 tries a negative number.
    /// </summary>
    static Data.Root SmallRoot()
    {
        var level = SampleLevels.Make("r W3 gr Bg V\nX", author: "é");
        level.isHardLevel = true;
        level.boardCondition = new() { color = [0, 1], startColor = [1], starScore = [1, 200, 70_000], item = [0, 5, 3] };
        level.clearCondition = new()
        {
            moveCount = 1,
            isAllBurst = false,
            isGetBaby = true,
            getBabyCount = 2,
            isKillWolf = true,
            wolfTurn = 3,
            wolfBubbleCount = 4,
            isGetCarrot = true,
            getCarrotCount = 5,
            carrotTotalCount = 6,
        };
        return new Data.Root(
            [new() { name = "One", unLockStarCount = 7, unLockCoinCount = -8, theme = "cave", boxState = "3",
                levels = [level, SampleLevels.Make()] }],
            [new() { name = "Feast", levels = [SampleLevels.Make()] }],
            [new() { title = "T", successmethod = "M", successtarget = "G", successcount = 9, achievementkey = "k" }]);
    }

    [Fact]
    public void EverythingComesBackUnderTheKeysThatTheWriterWouldGive()
    {
        var loaded = MasterReader.Read(MasterWriter.Write(SmallRoot()));
        ContextHolder[] holders = [loaded.packages[0].levels[1], loaded.eventPacks[0].levels[0], loaded.achievements[0],
            loaded.options];
        string[] keys = ["packages.One.levels.1", "eventPacks.Feast.levels.0", "achievements.k", "options"];

        // Checked before and after serializing, because JsonWriter sets keys itself. The first
        // check shows what the reader gave, the second that the writer agrees.
        Assert.Equal(keys, holders.Select(holder => holder.key));
        Assert.Equal(JsonWriter.Serialize(SmallRoot()), JsonWriter.Serialize(loaded));
        Assert.Equal(keys, holders.Select(holder => holder.key));
    }

    [Fact]
    public void OtherProgramsCanReadIt()
    {
        var file = Serializer.Deserialize<OthersFile>(new MemoryStream(MasterWriter.Write(SmallRoot())));

        // Only the two levels of package One are counted, not the one in the event pack.
        Assert.Equal((MasterSchema.Version, 2), (file.Version, file.LevelCount));
        Assert.Equal(new OthersPackage { Name = "One", Stars = 7, Coins = -8 }, Assert.Single(file.Packages));
    }

    [Fact]
    public void AFileCutAnywhereIsRefusedByName()
    {
        using var temp = new TempFolder();
        var file = temp.File("cut.bytes");
        var whole = MasterWriter.Write(SmallRoot());
        // Tries each length from 0 to one byte short of the whole, and so also cuts between two
        // fields, where what is left would still be well-formed protobuf.
        for (var length = 0; length < whole.Length; length++)
        {
            File.WriteAllBytes(file, whole[..length]);
            Assert.Contains(file, Assert.Throws<LevelDataException>(() => MasterFile.Load(file)).Message);
        }
    }

    [Fact]
    public void UnknownFieldsAreSkippedButAnotherVersionIsRefused()
    {
        var bytes = MasterWriter.Write(SmallRoot());
        // A tag is the field number shifted by three, with the wire type in the low bits. Field 9
        // has a length of 2 and two bytes, field 10 is the varint 128, and field 11 has four fixed
        // bytes. They go in behind the first two bytes, which hold the version.
        byte[] newerFields = [9 << 3 | 2, 2, 0xff, 0xff, 10 << 3, 0x80, 1, 11 << 3 | 5, 1, 2, 3, 4];

        Assert.Equal(2, MasterReader.Read([.. bytes[..2], .. newerFields, .. bytes[2..]]).packages[0].levels.Length);

        bytes[1]++;
        Assert.Contains("version", Assert.Throws<InvalidDataException>(() => MasterReader.Read(bytes)).Message);
    }

    [Fact]
    public void ADeveloperStepsThroughTheCompiledSetsAndKeepsTheProgress()
    {
        using var temp = new TempFolder();
        var root = temp.Path;
        Fresh.Run(host =>
        {
            SampleLevels.WriteEpisode(root + "/text", 2);
            SampleLevels.WriteEpisode(root + "/text", 3, dataSet: "B");
            Assert.Equal(0, MasterCompiler.Run(root + "/text", root + "/Data"));
            Resources.Root = root;
            // Clears the levels before this one, which is level 0 alone.
            LevelTool.SetClearedUntil(LevelTool.AllLevels[1]);

            DataSetSetter.Apply(DataSet.Next());
            Assert.Equal(("B", "B", "B"), (DataSet.Current, DataSet.Choose(), Profile.Prefix));
            Assert.Equal([true, false, false], LevelTool.AllLevels.Select(level => level.record.isClear));

            // A set that cannot be loaded must leave the current one and its levels in place.
            Assert.Throws<LevelDataException>(() => DataSetSetter.Apply("gone"));
            Assert.Equal(("B", 3), (DataSet.Current, LevelTool.AllLevels.Count));
            // After the last set the choice starts again with the first.
            Assert.Equal(DataSet.Master, DataSet.Next());
        });
    }

    /// <summary>
    /// Describes the format apart from the game's own reader. The library skips fields that are not
    /// declared here.
    /// </summary>
    [ProtoContract]
    sealed class OthersFile
    {
        [ProtoMember(1)]
        public int Version { get; set; }

        [ProtoMember(2)]
        public List<OthersPackage> Packages { get; } = [];

        [ProtoMember(15)]
        public int LevelCount { get; set; }
    }

    /// <summary>
    /// A record, so that Assert.Equal compares the values.
    /// </summary>
    [ProtoContract]
    sealed record OthersPackage
    {
        [ProtoMember(1)]
        public string Name { get; set; } = "";

        [ProtoMember(2)]
        public int Stars { get; set; }

        [ProtoMember(3)]
        public int Coins { get; set; }
    }
}
