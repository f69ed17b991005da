/*
 * Switches one Panel, and the pieces its popup registers in the public fields, between three
 * looks. Set reads those fields when it runs, so a popup must fill them first; a piece registered
 * later keeps its old look until the next Set. The static methods make the same choices for
 * callers that have no panel to dress, such as the ready ribbon.
 */
namespace QuibBloom;

/// <summary>Dresses the popups around a level as a normal, a hard or a wolf level.</summary>
public sealed class PopupUiConverter
{
    const float TitleLift = 0.05f;

    static readonly Color MessageBrown = Color.Bytes(120, 42, 0);

    public Sprite? bgIn;
    public Sprite[] descriptions = [];
    public Sprite[] stars = [];

    /// <summary>Sentences on the panel's field.</summary>
    public Label[] messages = [];

    /// <summary>Small print, in the skin's own ink.</summary>
    public Label[] notes = [];

    readonly Panel panel;
    readonly Sprite titleSubText;
    readonly float titleY;

    public PopupUiConverter(Panel panel)
    {
        this.panel = panel;
        // Kept as the resting height. Set starts from it each time, so hard levels in a row don't
        // lift the title by another 0.05 each.
        titleY = panel.Title.Y;
        titleSubText = panel.Title.Parent!.Add(new Sprite("store-ribbon-red")
        {
            Size = new(4.6f, 1.02f),
            Zoom = 0.62f,
            Y = -0.46f,
            Children = { new Label("Hard level", Lettering.Outlined(0.6f, Palette.Wine)) { Y = 0.09f } },
        });
    }

    public enum Kind
    {
        Normal,
        Hard,
        Wolf,
    }

    public static Kind KindOf(Data.Level level) => KindOf(level.isHardLevel, level.clearCondition.isKillWolf);

    /// <summary>
    /// Hard goes before wolf: a hard wolf level gets Kind.Hard and the ribbon under its title.
    /// </summary>
    public static Kind KindOf(bool isHard, bool isWolf) => isHard ? Kind.Hard : isWolf ? Kind.Wolf : Kind.Normal;

    public static Skin SkinOf(Kind kind) => kind switch
    {
        Kind.Hard => Skin.Hard,
        Kind.Wolf => Skin.Wolf,
        _ => Skin.Normal,
    };

    /// <summary>The colour of a level's numbers: its mission's, which would clash with the hard skin.</summary>
    public static Color AccentOf(Data.Level level) => level.isHardLevel ? Skin.Hard.Outline : MissionStory.Of(level).Accent;

    public static Color MessageColorOf(bool isHard) => isHard ? Skin.Hard.Outline : MessageBrown;

    public void Set(Kind kind)
    {
        var isHard = kind == Kind.Hard;
        panel.Skin = SkinOf(kind);
        panel.Title.Y = isHard ? titleY + TitleLift : titleY;
        titleSubText.Active = isHard;
        bgIn?.Image = isHard ? "bg_popup_hard-in" : "bg_popup_common-in";
        Array.ForEach(descriptions, well => well.Image = isHard ? "bg_description_hard" : "bg_description");
        Array.ForEach(stars, hollow => hollow.Image = isHard ? "bg_star_hard" : "bg_star");
        Ink(messages, MessageColorOf(isHard));
        // Reads the ink of the skin assigned above, so it has to stay after that assignment.
        Ink(notes, panel.Skin.Ink);
    }

    static void Ink(Label[] labels, Color color) =>
        Array.ForEach(labels, label => label.Style = label.Style with { Fill = color });
}
