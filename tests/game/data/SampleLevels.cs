namespace Tests;

/// <summary>Small sound levels, and a folder of texts made of them.</summary>
static class SampleLevels
{
    public static Data.Level Make(string board = "r r g", string? author = null) => new()
    {
        author = author,
        bubbles = BoardText.Parse(board),
        boardCondition = new BoardCondition { color = [0, 1], starScore = [10, 20, 30] },
    };

    /// <summary>One episode whose levels have the authors "0", "1" and so on. Gives its folder.</summary>
    public static LevelFolder WriteEpisode(string textRoot, int length, string dataSet = DataSet.Master)
    {
        var sources = new LevelSources(textRoot, dataSet);
        LevelText.Write(
            sources.PackageList, new[] { new PackageEntry { name = "Episode1", boxState = "1", levels = "Episode1_package" } });
        LevelText.Write(sources.EventPackList, Array.Empty<PackageEntry>());
        LevelText.Write(sources.AchievementList, Array.Empty<Data.Achievement>());
        var folder = sources.Folder("episode1");
        for (var i = 0; i < length; i++)
        {
            var level = Make(author: $"{i}");
            level.num = i;
            folder.Write((i, level));
        }

        return folder;
    }
}
