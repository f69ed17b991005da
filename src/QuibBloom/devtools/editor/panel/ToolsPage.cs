/*
 * Gathers the tools that work beyond the single level: random levels, checks, the solver, and
 * merging, splitting and porting of packages. Most buttons call the conditions directly or through
 * their delegates; Solve, Merge and Split also need the scene and have methods here. The fields
 * only store their text or number in the conditions, where a command such as Porting finds them.
 */
namespace QuibBloom;

/// <summary>Levels made by chance, checks, and the files that hold a whole episode.</summary>
sealed class ToolsPage : FormColumn
{
    public ToolsPage(EditSceneHandler scene) : base(scene)
    {
        // The conditions only raise the event; writing the generator's levels is the scene's part.
        Values.OnGenerator += scene.WriteGeneratorLevels;
        Heading("By chance");
        Row("From patterns", Command("Stack some", Values.RandomGenerator));
        Row("Ready-made",
            Choice("Group", Enum.GetNames<GENERATOR_PACKAGE_NAME>, () => (int)Values.selectGeneratorPackageName,
                index => Values.selectGeneratorPackageName = (GENERATOR_PACKAGE_NAME)index),
            Command("Pick one", Values.GetRandomGeneratorLevel),
            Command("Generator", Values.Generator, ButtonColor.Pink));

        Heading("Checks");
        // Without a handler on the delegate these buttons do nothing.
        Row("Episode",
            Command("Boosters", () => Values.OnItemCheck?.Invoke()),
            Command("Star scores", () => Values.OnStarCheck?.Invoke()));
        Row("Saved level", Command("Solver", Solve));

        Heading("Package files");
        Row("Episode", Command("Merge", Merge), Command("Split", Split, ButtonColor.Pink));
        Row("Port levels", Text("Episode3_5,Episode7_1", () => Values.porting, list => Values.porting = list, ControlsWidth));
        Row("To package",
            Text("Package name", () => Values.portingPackage, name => Values.portingPackage = name, TwoThirds),
            Command("Port", Values.Porting));

        Heading("Notes, not saved");
        Row("Package, text",
            Text("Last package", () => Values.prevPackageName, name => Values.prevPackageName = name),
            Text("Text name", () => Values.packageTextName, name => Values.packageTextName = name));
        Row("Reward coins", Number("Reward coins", () => Values.rewardCoin, coins => Values.rewardCoin = coins));
    }

    void Solve()
    {
        // The package is put into the shared data before the solver is started, so that both refer
        // to the one being edited.
        DataContainer<Data.Root>.Data.currentPackage = Editor.editPackage;
        Editor.OnSolver(Index - 1);
    }

    void Merge()
    {
        LevelFileManager.MergeLevel2Package(Values.packageName);
        // Reached only if the merge didn't throw. The path comes from MergedPath, which can differ
        // from the folder's name in case: "episode3" may give "Episode3_package".
        Editor.Say($"Wrote {PackageFiles.MergedPath(Values.packageName)}.");
    }

    /// <summary>
    /// Splitting replaces the episode's levels, hence the question first.
    /// </summary>
    void Split() => Editor.Ask($"Replace the levels of {Values.packageName} by those of its merged file?", "Yes", "No", () =>
    {
        LevelFileManager.SplitPackage2Level(Values.packageName);
        Editor.Say($"Split {PackageFiles.MergedPath(Values.packageName)}.");
        // The board still holds the level from before the split, so the same number is opened
        // again from the new files.
        Editor.Open(Values.packageName, Values.levelNumber);
    });
}
