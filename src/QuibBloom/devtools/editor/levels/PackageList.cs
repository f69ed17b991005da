/*
 * Adds a new episode to the package list and makes the folder for its levels. Append derives the
 * name from the episode's number, checks it against the rows read as PackageEntry, then adds an
 * object to the same list parsed as a JSON tree. The list is written last, so a refused number or
 * a folder that can't be made leaves it unchanged.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace QuibBloom;

/// <summary>Adds episodes to "packages.txt", and leaves its other rows as they are.</summary>
static class PackageList
{
    static readonly JsonSerializerOptions Indented = new() { WriteIndented = true, NewLine = "\n" };

    /// <summary>Gives the name of the episode's folder, which exists afterwards.</summary>
    /// <exception cref="LevelDataException">The list has that episode already.</exception>
    public static string Append(EditLevelConditions.Package package)
    {
        var sources = LevelFileManager.Sources;
        var entry = new PackageEntry { name = $"Episode{package.packageNum}" };
        entry.levels = entry.name + PackageEntry.LevelsSuffix;
        // A number below 1 is refused with the same exception as a duplicate, before the list is
        // read.
        if (package.packageNum < 1 || LevelText.Read<PackageEntry[]>(sources.PackageList).Any(row => row.name == entry.name))
        {
            throw new LevelDataException($"{sources.PackageList}: {entry.name} is no new episode");
        }

        // A tree, not PackageEntry objects, so properties of old rows which that class doesn't
        // declare are written back too.
        var rows = JsonNode.Parse(File.ReadAllText(sources.PackageList))!.AsArray();
        rows.Add(new JsonObject
        {
            [nameof(entry.key)] = $"packages.{entry.name}",
            [nameof(entry.name)] = entry.name,
            [nameof(entry.unLockStarCount)] = package.unLockStarCount,
            [nameof(entry.unLockCoinCount)] = package.unLockCoinCount,
            [nameof(entry.theme)] = package.theme,
            [nameof(entry.boxState)] = package.boxState,
            [nameof(entry.levels)] = entry.levels,
            [nameof(entry.index)] = 0,
        });
        Directory.CreateDirectory(sources.EpisodeFolder(entry).Path);
        LevelText.WriteAll([(sources.PackageList, Encoding.UTF8.GetBytes(rows.ToJsonString(Indented) + '\n'))]);
        return entry.FolderName;
    }
}
