/*
 * Lays out the panel from top to bottom: the choice of episode and level, four commands, the tabs
 * with their pages, and a status box. It keeps no state of the level itself: the controls read the
 * scene's conditions, and the status label copies the scene's Status as it ticks. Choices and
 * commands go through the scene's Attempt.
 */
namespace QuibBloom;

/// <summary>Beside the board: which level this is, its commands, three pages, and how the last command went.</summary>
sealed class ConditionsPanel : FormColumn
{
    const float PageHeight = 17.4f;
    const float StatusHeight = 3.1f;

    static readonly TextStyle Good = Lettering.Body with { Size = 0.56f, Fill = Palette.Forest };
    static readonly TextStyle Bad = Good with { Fill = Palette.Crimson };

    public ConditionsPanel(EditSceneHandler scene) : base(scene)
    {
        // Another episode opens at its level 1. Lists count from 0 and levels from 1, so entry 4
        // loads level 5.
        Row("Editing",
            Choice("Episode", () => Values.PackageNames, () => Values.PackageNames.ToList().IndexOf(Values.packageName),
                index => scene.Attempt(() => scene.Open(Values.PackageNames[index], 1))),
            LevelChoice("Level number", () => Index, index => scene.Attempt(() => Values.LoadLevel(index + 1))),
            Note(Place, Third));
        // Four buttons share the width with three gaps of 0.2, which costs each 0.15: 4 * 3.95 +
        // 0.6 = 16.4.
        const float quarter = Width / 4 - 0.15f;
        Add(new Stack(Axis.Horizontal, 0.2f)).Children.Add([
            Command("Load", scene.Reopen, width: quarter),
            Command("Clear", scene.OnClickClear, ButtonColor.Pink, quarter),
            Command("Save", () => Values.SaveLevel(Index), ButtonColor.Green, quarter),
            Command("Play", scene.OnClickPlay, ButtonColor.Orange, quarter),
        ]);

        SceneObject[] pages = [new LevelPage(scene), new FilesPage(scene), new ToolsPage(scene)];
        // A page hangs down from its own origin, so it is raised by half the height of the space
        // that holds it.
        Array.ForEach(pages, page => page.Y = PageHeight / 2);
        Add(new Space(Width, 1.6f)).Add(new Tabs(Width, "Level", "Files", "Tools") { Pages = pages });
        Add(new Space(Width, PageHeight)).Children.Add(pages);

        var status = Following(Label.Plain("", Good, Width - 0.8f, lines: 4), label =>
        {
            label.Text = scene.Status.Text;
            label.Style = scene.Status.IsBad ? Bad : Good;
        });
        // Starts 0.4 inside the left edge; the label is 0.8 narrower than the box, which leaves
        // 0.4 at the right.
        status.X = 0.4f - Width / 2;
        Add(new Sprite("well") { Size = new(Width, StatusHeight), Children = { status } });
    }

    /// <summary>
    /// A level that isn't in the list and one whose map number is 0 both read "no level yet".
    /// </summary>
    string Place() =>
        Values.levelInfos.Find(info => info.packName == Values.packageName && info.levelNumber == Values.levelNumber)
            is { globalLevelNumber: > 0 and var number }
            ? $"of {Values.levelLength}; map: {number}"
            : "no level yet";
}
