/*
 * Edits the goal, the shooter's supply and the author of the level on the board. Every control
 * reads and writes the scene's conditions directly, so nothing is gathered at a save. The wolf's
 * rows are also handed to the scene's wolfObjs, beside the wolf brush. Colour switches and first
 * bubbles belong together: a click on a first bubble steps through the colours that are switched
 * on at that moment.
 */
namespace QuibBloom;

/// <summary>The conditions of the level on the board.</summary>
sealed class LevelPage : FormColumn
{
    static readonly Vector2 Tile = new(1.5f, 1.2f);

    public LevelPage(EditSceneHandler scene) : base(scene)
    {
        Heading("Goal");
        // A tab's index is cast to EditClearType and back, so the tabs must keep the order of that
        // enum's values.
        var missions = new Tabs(ControlsWidth, "Burst all", "Babies", "Wolf", "Carrots") { Changed = ChooseMission };
        Row("Mission", Following(missions, tabs =>
        {
            if (tabs.Selected != (int)Values.clearType)
            {
                tabs.Selected = (int)Values.clearType;
            }
        }));
        scene.wolfObjs.Add(Row("Attacks after",
            Number("Wolf's turn", () => Values.wolfTurn, turn => Values.wolfTurn = turn),
            Note(() => Values.wolfTurn.Word("shot"), Third)));
        scene.wolfObjs.Add(Row("Throws",
            Number("Wolf's bubbles", () => Values.wolfBubbleCount, count => Values.wolfBubbleCount = count),
            Note(() => Values.wolfBubbleCount.Word("bubble"), Third)));
        Row("Moves",
            Number("Moves", () => Values.move, moves => Values.move = moves),
            Following(new Toggle("Hard level") { Changed = on => Values.isHardLevel = on },
                box => box.IsOn = Values.isHardLevel));
        Row("Stars at", [.. Enumerable.Range(0, LevelTool.MaxStars).Select(Star)]);

        Heading("Shooter");
        Row("Colors", [.. Enum.GetValues<BubbleColor>().Select(ColorSwitch)]);
        Row("Starts with", [.. Enumerable.Range(0, ColorCode.Count).Select(FirstBubble)]);
        Row("Boosters", [.. Enumerable.Range(0, EditLevelConditions.BoosterSlots).Select(BoosterSlot)]);

        Heading("Credit");
        Row("Author", Text("Author", () => Values.author, name => Values.author = name, TwoThirds));
    }

    /// <summary>
    /// The pictures have lower-case names: Red gives "bubble-red".
    /// </summary>
    static string PictureOf(BubbleColor color) => $"bubble-{color}".ToLowerInvariant();

    /// <summary>
    /// The field is set first because ChangeClearType takes no argument and must find the new
    /// mission there.
    /// </summary>
    void ChooseMission(int index)
    {
        Values.clearType = (EditClearType)index;
        Values.ChangeClearType();
    }

    // One star is what the board itself pays; a save works it out.
    TextField Star(int index)
    {
        var field = Number($"Star {index + 1}", () => Values.starCount[index], score => Values.starCount[index] = score);
        // Only the later stars can be typed in.
        field.Interactable = index > 0;
        return field;
    }

    Toggle ColorSwitch(BubbleColor color)
    {
        var ball = new Sprite(PictureOf(color)) { Width = 0.85f };
        var tile = new Toggle(Tile) { Name = $"Use {color}", Children = { ball } };
        // Builds a new collection instead of changing the old one. Adding sorts it again: with 0
        // and 3 on, switching on 2 gives 0, 2, 3.
        tile.Changed = on => Values.color = [.. on ? Values.color.Append(color).Order() : Values.color.Except([color])];
        return Following(tile, _ =>
        {
            tile.IsOn = Values.color.Contains(color);
            ball.Alpha = tile.IsOn ? 1 : 0.35f;
        });
    }

    /// <summary>Each click steps to the level's next colour, and after the last takes the bubble away.</summary>
    GameButton FirstBubble(int slot)
    {
        var ball = new Sprite { Zoom = 0.85f };
        var tile = new GameButton(Tile) { Name = $"First bubble {slot + 1}" };
        tile.Children.Add([new Sprite("tile-off") { Size = Tile }, ball]);
        tile.Clicked = () =>
        {
            var list = Values.fixedBubble;
            // Takes the lowest colour above the slot's own, or the lowest of all for an empty
            // slot. With colours 0, 2 and 5 a slot goes from empty to 0, 2, 5 and then out.
            var next = Values.color.Order().Where(color => slot >= list.Length || color > list[slot]).Take(1);
            // The list has no holes. Removing a bubble moves the later ones down a slot, and a
            // click beyond the end fills the first free slot: with one bubble set, a click on slot
            // 3 fills slot 1.
            Values.fixedBubble = [.. list.Take(slot), .. next, .. list.Skip(slot + 1)];
        };
        return Following(tile, _ =>
        {
            // Full strength for the filled slots and the first free one; those after it are
            // dimmed.
            tile.Alpha = slot <= Values.fixedBubble.Length ? 1 : 0.4f;
            ball.Image = slot < Values.fixedBubble.Length ? PictureOf(Values.fixedBubble[slot]) : null;
        });
    }

    /// <summary>
    /// GetNames sorts by value, so the casts between index and item hold only while the values of
    /// BubbleItems run from 0 without gaps.
    /// </summary>
    Dropdown BoosterSlot(int slot) => Choice($"Booster {slot + 1}", Enum.GetNames<BubbleItems>,
        () => (int)Values.items[slot], item => Values.items[slot] = (BubbleItems)item);
}
