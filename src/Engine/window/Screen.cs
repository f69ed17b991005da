namespace Engine;

/// <summary>What a player could read and tap right now, for tests and for programs that play the game.</summary>
public static class Screen
{
    /// <summary>The texts of the active labels within the window.</summary>
    public static IEnumerable<string> Texts => World.Root.GetAll<Label>()
        .Where(label => label.Text != "" && label.WorldBounds.Overlaps(View.Window))
        .Select(label => label.Text);

    /// <summary>The areas that a tap on their middle would reach and set off.</summary>
    public static IEnumerable<TouchArea> TappableAreas => World.Root.GetAll<TouchArea>()
        .Where(area => area.Interactable && area.WorldBounds.Center is var middle
            && Input.AreaAt(middle) == area && !SecondClick.IsDueAt(middle));

    public static bool Shows(string text) => Texts.Any(shown => shown.Contains(text, StringComparison.Ordinal));

    /// <summary>The tappable area of that name, or with a label of that text in it.</summary>
    public static TouchArea? Tappable(string nameOrCaption) => TappableAreas.FirstOrDefault(area =>
        area.Name == nameOrCaption || (area is Button && area.GetAll<Label>().Any(label => label.Text == nameOrCaption)));
}
