/*
 * Drives the level editor from an empty episode to a level on the game's map. Run calls the steps
 * in order, and each builds on what the last one left in the editor and on disk. Most steps are
 * checked through Sizes, which reads the level files again each time, so a wait on it ends when
 * the change has been written. Clicks with a key held go through Desktop, plain taps through
 * Player.
 */
using Tests;

namespace Playtest;

/// <summary>A designer's afternoon, on a copy of the level texts in the data folder.</summary>
sealed class EditorScript(Player player)
{
    readonly Desktop desktop = new();

    /// <summary>
    /// Looked up at each use, because the play test swaps the scene and a kept handler would belong
    /// to the old one.
    /// </summary>
    static EditSceneHandler Editor => Scene.currentScene!.Get<EditSceneHandler>()!;

    static LevelFolder Folder => LevelFileManager.Sources.Folder(Editor.conditions.packageName);

    /// <summary>The episode on disk, each level by its number of entries.</summary>
    static string Sizes => string.Join(' ', Folder.LoadAll().Select(level => level.bubbles.Length));

    /// <summary>
    /// The editor writes into its text folder, so it gets a copy and the repository's own texts
    /// stay as they are.
    /// </summary>
    public static Game MakeGame(string dataFolder) =>
        new LevelEditor(Repository.CopyLevelTexts(Path.Combine(dataFolder, "text")));

    public static async Task Run(Player player)
    {
        var script = new EditorScript(player);
        await player.UntilLoaded();
        await player.See(EditSceneHandler.SceneName);
        await script.AddEpisode();
        await script.DrawWolf();
        await script.MendAndSave();
        await script.PlayTest();
        await script.Rearrange();
        await script.FindOnMap();
    }

    async Task AddEpisode()
    {
        // Read before the episode is added, as the number for the next new package may move on
        // with it.
        var name = $"episode{Editor.conditions.newPackage.packageNum}";
        await Tap("Files", "Add episode");
        await player.Picture("add-episode", after: 0.5);
        await Tap("넹", "Episode");
        // One "Down" for each package, so four names give four strokes before "Return". The wait
        // below shows whether the new episode was reached.
        await desktop.Keys([.. Editor.conditions.PackageNames.Select(_ => "Down"), "Return"]);
        await player.Until(() => Editor.conditions.packageName == name);
        await Tap("Append");
        // Sizes is an empty text while the episode has no level, and "0" once it has one without
        // bubbles.
        await player.Until(() => Sizes == "0");
    }

    async Task DrawWolf()
    {
        await Tap("Level", "Wolf", "Wolf brush");
        await Paint(5, 2);
        string[] rows = ["Red", "Red", "Blue", "Blue", "Green"];
        // Index pairs each colour with its row, from 0 for the first Red to 4 for Green.
        foreach (var (y, color) in rows.Index())
        {
            await Tap($"{color} brush");
            await Paint(0, y, "q");
        }

        await player.Picture("drawn", after: 0.3);
    }

    async Task MendAndSave()
    {
        await Fill("Wolf's turn", "4");
        await Fill("Wolf's bubbles", "1");
        await Fill("Star 2", "3000");
        await Fill("Star 3", "6000");
        // Raised before the save, since the refusal it provokes is an error that the run has to
        // expect.
        player.ExpectedErrors++;
        await Tap("Save");
        await player.Until(() => Screen.Shows("six empty cells"));
        await player.Picture("refused", after: 0.5);
        await Tap("OK");
        Scripts.Expect(Sizes == "0", "a refused level is not written");

        // Makes the room around the wolf that the refusal asked for, so the next save goes
        // through.
        await Paint(5, 2, "w", erases: true);
        await Tap("Use Yellow", "Save");
        await player.Until(() => Sizes == "53");
        await player.Picture("saved", after: 0.3);
    }

    async Task PlayTest()
    {
        await Tap("Play");
        await player.See(PlaySceneHandler.SceneName, glance: 2);
        await player.UntilAiming();
        await player.Shoot(well: true);
        await player.UntilAiming();
        await Tap("Menu", "Leave");
        await player.Until(() => Player.Sees(EditSceneHandler.SceneName));
        await player.Picture("back");
        // The file has 53 entries and the board 47 bubbles. The difference of six is the number of
        // empty cells that the refusal named.
        Scripts.Expect(Editor.editCtrl.GetBubbles().Length == 47 && Sizes == "53", "the level is as it was saved");
    }

    async Task Rearrange()
    {
        await Tap("Files", "Insert here");
        // The new level goes in before the drawn one, hence "0 53". The swap turns that into "53
        // 0", and deleting level 2 removes the empty one again.
        await player.Until(() => Sizes == "0 53");
        await player.Picture("inserted", after: 0.2);
        await Tap("Other level", "Level 2", "Swap");
        await player.Until(() => Sizes == "53 0");
        await player.Picture("swapped", after: 0.2);
        await Tap("Level number", "Level 2", "Delete");
        await player.Picture("delete", after: 0.5);
        await Tap("네");
        await player.Until(() => Sizes == "53");
    }

    // What a build and a new start would do, within this run.
    async Task FindOnMap()
    {
        Scripts.Expect(MasterCompiler.Run(LevelFileManager.TextRoot, Application.DataPath) == 0, "the texts compile");
        // The compiled file has to exist before it is loaded, and it must be loaded before the
        // lines below, which take the last entry of AllLevels for the new level.
        DataContainer<Data.Root>.Data = MasterFile.Load(MasterFile.PathOf(DataSet.Master, Application.DataPath));
        LevelTool.SetClearedUntil(LevelTool.AllLevels[^1]);
        Director.SetCurrentLevel(LevelTool.AllLevels[^1]);
        Days.Quieten();
        await player.PressEscape();
        await Tap("네");
        await player.Until(() => Screen.Tappable($"Level {LevelTool.AllLevels.Count}") != null && Player.Sees("WorldScene"));
        await player.Picture("map", after: 0.5);
        // The 4 was typed into "Wolf's turn" in MendAndSave, so it has come through saving,
        // compiling and loading.
        Scripts.Expect(LevelTool.AllLevels[^1] is { num: 0, clearCondition.wolfTurn: 4 }, "the map ends in the new level");
    }

    async Task Tap(params string[] names)
    {
        foreach (var name in names)
        {
            await player.Tap(name);
        }
    }

    async Task Fill(string field, string digits)
    {
        await Tap(field);
        // Selecting all first makes the digits replace the old value. "3000" is sent as four
        // separate keys, then "Return" confirms it.
        await desktop.Keys(["ctrl+a", .. digits.Select(digit => $"{digit}"), "Return"]);
    }

    /// <summary>
    /// Takes a cell by column and row, and turns it into the board's place in the world for the
    /// click. Erasing uses the right button, drawing the left.
    /// </summary>
    Task Paint(int x, int y, string? key = null, bool erases = false) =>
        desktop.ClickHolding(key, Editor.editCtrl.board.ToWorld(Coordinate.PuzzleToWorld(x, y)), erases);
}
