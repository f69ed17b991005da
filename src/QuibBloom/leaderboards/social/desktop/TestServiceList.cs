/*
 * Builds the dialog in which TestGameService shows its achievements and best scores. Show puts a
 * table between a summary and a note and places everything under one holder; the table asks for
 * its rows through callbacks, and Row draws each from a Line. Closing the dialog destroys the
 * holder.
 */
namespace QorvPlatform.Social;

/// <summary>A screen of the test game service: a list, over everything, that says where it comes from.</summary>
public static class TestServiceList
{
    const float Width = 8.5f;
    const float RowHeight = 1.5f;
    const float MostRows = 7.5f;
    const float TextX = -2.7f;
    const float TextWidth = 6.6f;

    public static void Show(string title, string summary, Line[] lines)
    {
        var holder = new SceneObject(nameof(TestServiceList)) { Order = Layer.SystemDialogs };
        var table = new TableView(new(Width, RowHeight * Math.Min(lines.Length, MostRows)));
        // The callbacks have to be in place before RefreshAll, which fills the table through them.
        table.OnGetTotalCellItemCount += () => lines.Length;
        table.OnGetCellItemSize += _ => new(Width, RowHeight);
        table.OnGetCellItem += index => Row(lines[index]);
        table.OnReleaseCellItem += row => row.Destroy();
        table.RefreshAll();

        var panel = holder.Add(new SystemDialog(title, Width + 1.1f) { Escaped = holder.Destroy }).Panel;
        panel.CloseButton.Active = true;
        // The button and the dialog's Escaped action both destroy the holder, so nothing of the
        // screen is left behind either way.
        panel.CloseButton.Clicked = holder.Destroy;
        panel.Rows.Add(
        [
            new Label(summary, Lettering.Heading),
            table,
            new Label("Test game service: no real account is used", Lettering.Note) { MaxWidth = Width },
        ]);
        World.Keep(holder);
        ZNSoundHelper.Play("popup_in");
    }

    /// <summary>
    /// An unreached line gets the plain background and a grey, fainter icon; its texts look the
    /// same.
    /// </summary>
    static Sprite Row(Line line) => new(line.IsReached ? "team_member_you_list_bg_scale" : "list-row")
    {
        Size = new(Width, RowHeight),
        Children =
        {
            new Sprite(line.Icon)
            {
                Position = new(-3.45f, 0.07f),
                Width = 1.05f,
                Height = 1.05f,
                Grey = !line.IsReached,
                Alpha = line.IsReached ? 1 : 0.6f,
            },
            Text(line.Title, Lettering.Heading with { Size = 0.52f }, 0.28f),
            Text(line.Text, Lettering.Note with { Size = 0.38f }, -0.22f),
        },
    };

    static Label Text(string text, TextStyle style, float y) =>
        new(text, style) { Align = TextAlign.Left, Position = new(TextX, y), MaxWidth = TextWidth };

    /// <summary>
    /// IsReached only affects the look; for a board it means that a score exists.
    /// </summary>
    public sealed record Line(string Icon, string Title, string Text, bool IsReached);
}
