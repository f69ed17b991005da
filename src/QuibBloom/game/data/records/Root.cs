/*
 * Links the loaded episodes, event packs and achievements into one tree and sums up progress over
 * the regular levels. The constructor runs Link once for each kind of pack, which writes the keys,
 * positions and back references that the holders' records rely on. This must come before a record
 * is read: a record loads by its key on first access and is then kept, so one read without a key
 * would stay at its defaults.
 */
using System.Text.Json.Serialization;

namespace QuibBloom.Data;

/// <summary>All game data: episodes, levels, achievements and the holders of the player's other records.</summary>
public sealed class Root : IMasterData<Root>
{
    public readonly Package[] packages;
    public readonly Package[] eventPacks;
    public readonly Achievement[] achievements;
    public readonly UserData userdata = new() { key = nameof(userdata) };
    public readonly TutorialData tutorialdata = new() { key = nameof(tutorialdata) };
    public readonly Options options = new() { key = nameof(options) };

    /// <summary>The episode that the play scene plays.</summary>
    [JsonIgnore]
    public Package currentPackage;

    /// <summary>The level that the play scene plays.</summary>
    [JsonIgnore]
    public Level currentLevel;

    /// <summary>Takes the records over and gives each its key and its numbers. Needs at least one regular level.</summary>
    public Root(Package[] packages, Package[] eventPacks, Achievement[] achievements)
    {
        this.packages = packages;
        this.eventPacks = eventPacks;
        this.achievements = achievements;
        AllLevels = Link(packages, nameof(packages), isEvent: false);
        // The returned list is dropped, so event levels add nothing to the star and clear totals.
        Link(eventPacks, nameof(eventPacks), isEvent: true);
        foreach (var achievement in achievements)
        {
            achievement.key = ContextPath.Join(nameof(achievements), achievement.ArrayKey);
        }

        currentLevel = AllLevels[0];
        currentPackage = currentLevel.Pack!;
    }

    internal List<Level> AllLevels { get; }

    static Root IMasterData<Root>.Load(string dataSet) => MasterFile.Load(MasterFile.PathOf(dataSet));

    public int StarCount() => AllLevels.Sum(level => level.record.starCount);

    public int ClearLevelCount() => AllLevels.Count(level => level.record.isClear);

    public int PerfectStarCount() => AllLevels.Count(level => level.record.starCount == LevelTool.MaxStars);

    static List<Level> Link(Package[] packs, string member, bool isEvent)
    {
        var all = new List<Level>();
        for (var index = 0; index < packs.Length; index++)
        {
            var pack = packs[index];
            pack.key = ContextPath.Join(member, pack.ArrayKey);
            pack.index = index;
            pack.IsEvent = isEvent;
            var levelsPath = ContextPath.Join(pack.key, nameof(pack.levels));
            for (var num = 0; num < pack.levels.Length; num++)
            {
                var level = pack.levels[num];
                // Levels are keyed by position, unlike packs: inserting one mid-pack would give
                // the later levels their neighbours' saved progress.
                level.key = ContextPath.Join(levelsPath, num);
                level.num = num;
                // Regular numbers run on across episodes and equal the index in AllLevels: after
                // an episode of 20 levels, the next one's first has num 0 and levelNumber 20.
                level.levelNumber = isEvent ? num : all.Count;
                level.Pack = pack;
                all.Add(level);
            }
        }

        return all;
    }
}
