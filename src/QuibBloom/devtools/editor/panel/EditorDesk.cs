/*
 * Composes the editor's screen from objects of the scene and new panels. The constructor puts the
 * brush sheet, the board and the conditions sheet into one horizontal stack over a background, and
 * Fit adapts both to the window, once at the start and then by a ticker. The scene must have its
 * board, current bubble and data set label before this is built, because they are placed here.
 */
namespace QuibBloom;

/// <summary>The editor's screen: brushes, board and panel side by side, shrunk together in a window that is too narrow.</summary>
sealed class EditorDesk : SceneObject
{
    const float Gap = 0.3f;
    const float BrushesWidth = 8.2f;
    const float PanelWidth = 12.6f;
    const float Rim = 0.4f;

    static readonly (string Keys, string Effect)[] Help =
    [
        ("Left button", "paint; over a color, mix"),
        ("Right button", "erase"),
        ("+ Q, W", "a row, a ring"),
        ("+ E, R", "a rising, a falling line"),
        ("+ S", "insert, remove two rows"),
        ("Up, Down", "scroll"),
        ("Left, Right", "zoom"),
    ];

    public EditorDesk(EditSceneHandler scene)
    {
        Wide = true;
        var ground = Add(new Box(default, Palette.Pewter) { BottomColor = Palette.Navy });
        var columns = Add(new Stack(Axis.Horizontal, Gap));
        // The form is laid out 16.4 wide and zoomed to fit between the rims: (12.6 - 0.8) / 16.4,
        // about 0.72.
        columns.Children.Add([
            Sheet(BrushesWidth, Brushes(scene)),
            scene.editCtrl.Object,
            Sheet(PanelWidth, new ConditionsPanel(scene) { Zoom = (PanelWidth - 2 * Rim) / FormColumn.Width }),
        ]);
        // Must come before Fit, which divides by the length of the arranged stack.
        columns.Arrange();
        Fit();
        Components.Add(new Ticker(Fit));

        void Fit()
        {
            ground.Size = View.Window.Size;
            // Leaves a gap at either side and never enlarges. Columns 30 long need 30.6, so a
            // window 24.48 wide gives a zoom of 0.8.
            columns.Zoom = Math.Min(1, View.Window.Width / (columns.Length + 2 * Gap));
        }
    }

    static Sprite Sheet(float width, SceneObject content)
    {
        // The content hangs from its top, so it starts one rim below the sheet's upper edge.
        content.Y = EditCtrl.ViewSize.Y / 2 - Rim;
        return new Sprite("bg_popup_common-in") { Size = new(width, EditCtrl.ViewSize.Y), Children = { content } };
    }

    static Stack Brushes(EditSceneHandler scene)
    {
        // Half the usable width, 4.1 - 0.4 = 3.7; positions from the left edge are written as an
        // offset minus this.
        const float edge = BrushesWidth / 2 - Rim;
        var title = new Label("Brush", Lettering.Heading) { Align = TextAlign.Left, X = 1.3f - edge };
        scene.currentBubble.Object.X = 0.6f - edge;
        scene.dataSet.Align = TextAlign.Right;
        scene.dataSet.X = edge;
        var column = new Stack(Axis.Vertical, 0.08f) { Pivot = 0 };
        column.Add(new Space(2 * edge, 1.4f) { Children = { scene.currentBubble.Object, title, scene.dataSet } });
        column.Children.Add([new BrushPalette(scene), new Space(0, 0.7f)]);
        // Keys start 0.1 and effects 2.9 from the left edge, so a text in Keys has 2.8 before it
        // runs into its effect.
        column.Children.Add(Help.Select(line => new Space(2 * edge, 0.62f)
        {
            Children =
            {
                new Label(line.Keys, Lettering.Heading with { Size = 0.4f }) { Align = TextAlign.Left, X = 0.1f - edge },
                new Label(line.Effect, Lettering.Note with { Size = 0.4f }) { Align = TextAlign.Left, X = 2.9f - edge },
            },
        }));
        return column;
    }
}
