namespace QuibBloom;

/// <summary>
/// Where the texts of one data set lie. The three lists are the same for all sets, and so are the event levels.
/// </summary>
public sealed record LevelSources(string TextRoot, string SetName)
{
    public const string DefaultTextRoot = "assets/Data/text/";

    public string SetFolder => Path.Join(TextRoot, SetName);
    public string SplitRoot => SetName.Length == 0 ? TextRoot : SetFolder + "/split/";
    public string PackageList => InMaster("packages.txt");
    public string EventPackList => InMaster("eventPacks.txt");
    public string AchievementList => InMaster("achievements.txt");

    public LevelFolder Folder(string packageName) => new(SplitRoot + packageName);

    public LevelFolder EpisodeFolder(PackageEntry entry) => Folder(entry.FolderName);

    public LevelFolder EventFolder(PackageEntry entry) => new(InMaster("events/" + entry.FolderName));

    string InMaster(string name) => Path.Join(TextRoot, DataSet.Master + "/" + name);
}
