namespace QorvPlatform.Strevik.Template;

/// <summary>A tab in a groove: plain lettering, or a lozenge while it is the chosen one. It is named after its caption.</summary>
public abstract class LeaderboardTab : Button
{
    const float PopSeconds = 0.22f;

    readonly SceneObject activatedImage;
    readonly SceneObject deactivatedImage;

    protected LeaderboardTab(string caption, string icon, Vector2 size, ButtonColor color, Color outline) : base(size)
    {
        Name = caption;
        var textSize = size.Y * 0.46f;
        activatedImage = Add(new Sprite(TextButton.FaceOf("medium", color)) { Size = size, Y = -0.02f });
        activatedImage.Add(Face(Lettering.Outlined(textSize, outline))).Y = size.Y * 0.08f;
        deactivatedImage = Add(Face(Lettering.Body with { Size = textSize }));

        Stack Face(TextStyle style)
        {
            var face = new Stack(Axis.Horizontal, 0.1f)
            {
                Children = { new Sprite(icon) { Height = size.Y * 0.58f }, new Label(caption, style) },
            };
            face.Arrange();
            return face;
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
        activatedImage.KillTweens();
        activatedImage.Zoom = 0.85f;
        activatedImage.ScaleTo(1, PopSeconds).Ease(Ease.OutBack, 2.5f);
        base.OnClick();
    }
}

public sealed class GroupButton(Group groupType, string caption, string icon, Vector2 size)
    : LeaderboardTab(caption, icon, size, ButtonColor.Green, Palette.Forest)
{
    public Group GroupType => groupType;

    /// <summary>The tabs that show under this one while it is chosen.</summary>
    public IReadOnlyList<SubGroup> SupportSubGroupTypes { get; init; } = [SubGroup.Local, SubGroup.Global];

    public SubGroup DefaultSubGroupType { get; init; } = SubGroup.Local;
}

public sealed class SubGroupButton(SubGroup subGroupType, string icon, Vector2 size)
    : LeaderboardTab($"{subGroupType}", icon, size, ButtonColor.Blue, Palette.Indigo)
{
    public SubGroup SubGroupType { get; set; } = subGroupType;
}
