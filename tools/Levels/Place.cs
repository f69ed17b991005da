/*
 * Lists the levels of the map and of the events, and finds, names and loads them. List walks the
 * package lists once to build All; Parse turns text such as "3-5,e2" into places from it, and Load
 * reads a place's file and checks it.
 */
namespace Levels;

/// <summary>Where a level stands: its number as the player sees it, its package, and its file.</summary>
sealed record Place(int Number, bool IsEvent, int Episode, int Index, int EpisodeLength, LevelFolder Folder)
{
    static readonly LevelSources Sources = new(LevelSources.DefaultTextRoot, DataSet.Master);

    /// <summary>
    /// Built on first use and then shared, so callers must not change it; files added later don't
    /// alter it.
    /// </summary>
    public static List<Place> All => field ??= List();

    public string File => Folder.FileOf(Index);

    public bool HasGauge => IsEvent || Number >= Rules.FirstGaugeLevel;

    public static List<Place> Parse(string text)
    {
        return text == "all" ? All : [.. text.Split(',').SelectMany(range =>
        {
            // Names must equal ToString exactly, so "03" finds nothing and gives -1. A single name
            // yields one end, which serves as both.
            var ends = Array.ConvertAll(range.Split('-', 2), name => All.FindIndex(place => place.ToString() == name));
            // A backward range is refused as well. "3-5" has the ends 2 and 4, and the slice 2..5
            // takes three levels.
            return ends.Contains(-1) || ends[0] > ends[^1]
                ? throw new FormatException($"\"{range}\" names no level.")
                : All[ends[0]..(ends[^1] + 1)];
        })];
    }

    /// <summary>Reads a level text and refuses a faulty one.</summary>
    public static Level LoadChecked(string file)
    {
        var level = LevelText.Read<Level>(file);
        return LevelCheck.Problems(level) is [_, ..] problems
            ? throw new LevelDataException($"{file}: {string.Join("; ", problems)}")
            : level;
    }

    public Level Load() => LoadChecked(File);

    public override string ToString() => IsEvent ? $"e{Number}" : $"{Number}";

    /// <summary>A package that has no files yet gets the places that the curriculum plans for it.</summary>
    static List<Place> List()
    {
        List<Place> places = [];
        // Map levels come before event levels, and ranges in Parse follow this order.
        foreach (var isEvent in new[] { false, true })
        {
            // Runs on across episodes while index restarts: after a first episode of ten levels,
            // the next opens with number 11 and index 0.
            var number = 0;
            var entries = LevelText.Read<PackageEntry[]>(isEvent ? Sources.EventPackList : Sources.PackageList);
            foreach (var (episode, entry) in entries.Index())
            {
                var folder = isEvent ? Sources.EventFolder(entry) : Sources.EpisodeFolder(entry);
                var planned = isEvent ? Curriculum.EventLength : Curriculum.EpisodeLength(episode);
                var length = folder.LevelCount > 0 ? folder.LevelCount : planned;
                for (var index = 0; index < length; index++)
                {
                    places.Add(new Place(++number, isEvent, episode, index, length, folder));
                }
            }
        }

        return places;
    }
}
