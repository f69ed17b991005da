/*
 * Offers the commands that add, move, copy and delete levels of the open episode, and a form for a
 * new episode. The level commands pass zero-based indexes to the conditions: Index for the level
 * on the board and Other for the one chosen here. The form writes straight into the conditions'
 * new package, beside the last episode's values, and "Add episode" hands over to NewPackage.
 */
namespace QuibBloom;

/// <summary>The order of an episode's levels, and new episodes.</summary>
sealed class FilesPage : FormColumn
{
    /// <summary>
    /// The index as last chosen, which may lie beyond the end of the open episode; read it through
    /// Other.
    /// </summary>
    int other;

    public FilesPage(EditSceneHandler scene) : base(scene)
    {
        Heading("Levels");
        // Append passes the index after the last: with 12 levels, whose indexes are 0 to 11, that
        // is 12.
        Row("Empty level",
            Command("Append", () => Values.New(Values.levelLength)), Command("Insert here", () => Values.Add(Index)));
        Row("Other level",
            LevelChoice("Other level", () => Other, index => other = index),
            Command("Swap", () => Values.ChangeLevel(Index, Other)),
            Command("Copy here", () => Values.CopyLevel(Index, Other)));
        Row("This level", Command("Delete", () => Values.DeleteLevel(Index), ButtonColor.Pink));

        // Both are fetched once, so the rows below stay bound to these two objects.
        var last = Values.lastPackage;
        var next = Values.newPackage;
        Heading("New episode");
        Row("Number",
            Number("Episode number", () => next.packageNum, value => next.packageNum = value), Last(() => last.packageNum));
        Row("Stars to open",
            Number("Stars", () => next.unLockStarCount, value => next.unLockStarCount = value), Last(() => last.unLockStarCount));
        Row("Or coins",
            Number("Coins", () => next.unLockCoinCount, value => next.unLockCoinCount = value), Last(() => last.unLockCoinCount));
        Row("Theme",
            OneOf("Theme", Enum.GetNames<Theme>(), () => next.theme, value => next.theme = value), Last(() => last.theme));
        Row("Treasure box",
            OneOf("Box", PackageEntry.Boxes, () => next.boxState, value => next.boxState = value), Last(() => last.boxState));
        Row("", Command("Add episode", Values.NewPackage, ButtonColor.Green));
    }

    /// <summary>
    /// Choice 9 in an episode of 5 levels gives 4, and an episode without levels gives 0 rather
    /// than -1.
    /// </summary>
    int Other => Math.Max(Math.Min(other, Values.levelLength - 1), 0);

    static Label Last(Func<object> value) => Note(() => $"last episode: {value()}", TwoThirds);

    /// <summary>
    /// Stores the option's text, not its index; a text that is not among the options selects -1.
    /// </summary>
    static Dropdown OneOf(string name, string[] options, Func<string> get, Action<string> set) =>
        Choice(name, () => options, () => Array.IndexOf(options, get()), index => set(options[index]));
}
