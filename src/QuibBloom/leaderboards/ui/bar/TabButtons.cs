/*
 * Tabs that hold two complete faces, one for the chosen state and one for the other, and switch
 * between them by visibility alone. GroupButton and SubGroupButton add only the value they stand
 * for and their looks. The bar's handler calls Init and SetToggle; a tap by itself only plays the
 * animation here and leaves the choice to whoever handles the click.
 */
namespace QorvPlatform.Strevik.Template;

/// <summary>A tab with one face for when it is chosen and one for when it is not. It is named after its caption.</summary>
public abstract class LeaderboardTab : Button
{
    const float PopSeconds = 0.22f;

    readonly SceneObject activatedImage;
    readonly SceneObject deactivatedImage;

    protected LeaderboardTab(string caption, string icon, Vector2 size, string chosenGround, string? otherGround, Color outline)
        : base(size)
    {
        Name = caption;
        // Letters and icon scale with the tab's height: 1.15 gives letters of about 0.53, and 0.86
        // about 0.4.
        var textSize = size.Y * 0.46f;
        activatedImage = Add(Face(chosenGround, Lettering.Outlined(textSize, outline), y: 0.05f));
        deactivatedImage = Add(Face(otherGround, Lettering.Body with { Size = textSize }, y: otherGround == null ? 0 : -0.06f));

        Sprite Face(string? ground, TextStyle style, float y)
        {
            var line = new Stack(Axis.Horizontal, 0.1f)
            {
                Y = y,
                Children = { new Sprite(icon) { Height = size.Y * 0.54f }, new Label(caption, style) },
            };
            return new Sprite(ground) { Size = size, Children = { line } };
        }
    }

    public bool IsOn => activatedImage.Active;

    public void Init() => SetToggle(false);

    public void SetToggle(bool isOn)
    {
        activatedImage.Active = isOn;
        deactivatedImage.Active = !isOn;
    }

    protected override void OnClick()
    {
        // A quick second tap would otherwise leave the earlier tween pulling at the same zoom.
        activatedImage.KillTweens();
        activatedImage.Zoom = 0.92f;
        activatedImage.ScaleTo(1, PopSeconds).Ease(Ease.OutBack, 2.5f);
        base.OnClick();
    }
}

public sealed class GroupButton(Group groupType, string caption, string icon, Vector2 size)
    : LeaderboardTab(caption, icon, size, "tessar_top_title_bg", "team_top_title_bg_dimd", Palette.Forest)
{
    public Group GroupType => groupType;

    /// <summary>The tabs that show under this one while it is chosen.</summary>
    public IReadOnlyList<SubGroup> SupportSubGroupTypes { get; init; } = [SubGroup.Local, SubGroup.Global];

    public SubGroup DefaultSubGroupType { get; init; } = SubGroup.Local;
}

/// <summary>
/// The caption is the enum member's own name, so renaming a member changes the text on the tab.
/// </summary>
public sealed class SubGroupButton(SubGroup subGroupType, string icon, Vector2 size)
    : LeaderboardTab($"{subGroupType}", icon, size, "btn-medium-blue", null, Palette.Indigo)
{
    public SubGroup SubGroupType { get; set; } = subGroupType;
}
