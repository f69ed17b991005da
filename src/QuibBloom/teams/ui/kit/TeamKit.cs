namespace QorvPlatform.Tessar.Ui;

/// <summary>What nearly every team screen needs.</summary>
public static class TeamKit
{
    public const string ClickSound = "tessar_button_click";

    internal static TeamDBController Teams => TeamDBController.Instance;

    /// <summary>As of the last reading of the player's team; <c>None</c> without one.</summary>
    internal static MemberRank MyRank => MemberOf(Teams.MyData.UId).Rank;

    /// <summary>A pooled object, upright and at its own size whatever became of its last parent.</summary>
    public static T Take<T>(string itemName, SceneObject parent) where T : Component
    {
        var item = Pool.GetItem<T>(itemName, parent)!;
        item.Object.Position = Vector2.Zero;
        item.Object.Rotation = 0;
        item.Object.Zoom = 1;
        return item;
    }

    /// <summary>A label for another player's words that starts at that point.</summary>
    public static Label PlainAt(float x, float y, TextStyle style, float width, int lines = 1)
    {
        var label = Label.Plain("", style, width, lines);
        label.Position = new(x, y);
        return label;
    }

    /// <summary>Greys the button while it may not be pressed.</summary>
    public static void SetUsable(this TextButton button, bool isUsable, ButtonColor color)
    {
        button.Interactable = isUsable;
        button.Color = isUsable ? color : ButtonColor.Grey;
    }

    internal static TextButton TeamButton(string caption, ButtonColor color, float width, ButtonSize size = ButtonSize.Medium) =>
        new(caption, color, width, size) { Sound = ClickSound };

    internal static TeamMember MemberOf(string? userId) => Teams.TeamData.Members?.GetValueOrDefault(userId ?? "") ?? default;
}
