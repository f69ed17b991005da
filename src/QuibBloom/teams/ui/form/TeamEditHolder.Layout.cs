/*
 * Lays out the team form: badge, name, description and two steppers in one vertical stack. The
 * constructor ties each control to a handler in the other half of the class, which writes to
 * teamData and then repaints the labels declared here. The labels start empty and the flag has no
 * picture, so Setup must run before the form shows a team.
 */
using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

public sealed partial class TeamEditHolder : Stack
{
    const float Width = 8.6f;
    const float StepperWidth = 4.9f;

    static readonly TextStyle Caption = Lettering.Heading with { Size = 0.5f };
    static readonly TextStyle Count = Lettering.Note with { Fill = Palette.FaintInk };

    readonly TextField teamName = new(Width, "Team name") { Limit = Team.LongestName };
    readonly Label nameTextLength = new("", Count) { Align = TextAlign.Right, X = Width / 2 - 0.1f };
    readonly TextField teamDesc = new(Width, "What is your team about?", lines: 3) { Limit = LongestDescription };
    readonly Label descTextLength = new("", Count) { Align = TextAlign.Right, X = Width / 2 - 0.1f };
    readonly Label teamType = new("", Lettering.Heading);
    readonly Label requiredLevelText = new("", Lettering.Heading);
    readonly Sprite badgeFlag = new() { Size = new(2.4f) };

    /// <param name="canRename">A team keeps the name that it was founded with.</param>
    public TeamEditHolder(bool canRename) : base(Axis.Vertical, 0.14f)
    {
        // Without the right to rename, the name can be seen but not edited, and its counter is
        // hidden. The handler below stays connected all the same, because ShowAll also uses it to
        // tell the listener about the name.
        teamName.Interactable = nameTextLength.Active = canRename;
        teamName.Changed = OnChangedTeamName;
        teamDesc.Changed = OnChangedDescription;
        teamName.AddComponent<InputFieldChecker>();
        teamDesc.AddComponent<InputFieldChecker>();
        var badgeBrowseButton = TeamButton("Choose badge", ButtonColor.Blue, 4.8f);
        badgeBrowseButton.Clicked = OnClickBadgeBrowse;
        Children.Add(
        [
            new Stack(Axis.Horizontal, 0.5f) { Children = { badgeFlag, badgeBrowseButton } },
            Row("Name", 0.5f, nameTextLength),
            teamName,
            Row("Description", 0.6f, descTextLength),
            teamDesc,
            Stepper("Team type", teamType, _ => OnClickTeamType()),
            Stepper("Required level", requiredLevelText, OnClickRequiredLevel),
        ]);
    }

    /// <summary>
    /// Captions start 0.1 inside the left edge, at -4.2 for a width of 8.6; the counters end at
    /// +4.2 to match.
    /// </summary>
    static Space Row(string caption, float height, SceneObject right) => new(Width, height)
    {
        Children = { new Label(caption, Caption) { Align = TextAlign.Left, X = 0.1f - Width / 2, MaxWidth = 3.4f }, right },
    };

    static Space Stepper(string caption, Label value, Action<string> step)
    {
        // The stepper's slot lies flush with the row's right edge: its centre is (8.6 - 4.9) / 2 =
        // 1.85. The well is 0.4 narrower than the slot, which leaves 0.2 free on either side.
        var well = new Sprite("well") { Size = new(StepperWidth - 0.4f, 1), X = (Width - StepperWidth) / 2 };
        value.MaxWidth = StepperWidth - 2.5f;
        well.Children.Add([value, Arrow("left", -1), Arrow("right", 1)]);
        return Row(caption, 1.25f, well);

        // One picture serves both arrows: side -1 mirrors it and moves it to the left end. The
        // direction goes to step as a word, which the team type ignores, since either arrow just
        // toggles it.
        IconButton Arrow(string direction, int side) => new("icon-next")
        {
            Name = $"{caption} {direction}",
            Sound = ClickSound,
            X = side * (StepperWidth / 2 - 0.57f),
            Icon = { Scale = new(side, 1) },
            Clicked = () => step(direction),
        };
    }
}
