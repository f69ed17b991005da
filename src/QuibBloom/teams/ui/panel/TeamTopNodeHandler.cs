/*
 * Draws the three tabs and passes taps on. A tap runs OnClickTab, which first moves the mark
 * through SetCurrentTab and then tells the listener, here TeamTab, which swaps the views.
 * SetCurrentTab alone tells nobody, so the listener can correct the mark without setting off
 * another click. Init has to run once the object is under its listener.
 */
namespace QorvPlatform.Tessar.Ui;

public interface ITeamTopNodeListener
{
    void OnClickTab(int tabIndex);
}

/// <summary>The three tabs of a player without a team. A tap on the chosen one is reported too: it reloads.</summary>
public sealed class TeamTopNodeHandler : Component
{
    /// <summary>The room that it takes at the top of the panel.</summary>
    public const float Height = 1.35f;

    static readonly Vector2 TabSize = new(3.02f, 1.15f);

    readonly Tab joinButton = new(TeamTab.TabIndex.Join);
    readonly Tab searchButton = new(TeamTab.TabIndex.Search);
    readonly Tab createButton = new(TeamTab.TabIndex.Create);
    Tab? current;
    ITeamTopNodeListener? listener;

    /// <summary>
    /// Looks only until a listener is found; before that a tap moves the mark and nothing else.
    /// </summary>
    public void Init() => listener ??= Object.GetComponentInParentRecursive<ITeamTopNodeListener>();

    public void OnClickTab(int tabIndex)
    {
        SetCurrentTab(tabIndex);
        listener?.OnClickTab(tabIndex);
    }

    public void SetCurrentTab(int tabIndex)
    {
        // Unmark first, then mark: when both are the same tab, it must end up chosen.
        current?.Show(isChosen: false);
        current = (Tab)GetButton(tabIndex);
        current.Show(isChosen: true);
    }

    /// <summary>
    /// Each arm returns a Tab, on which the cast in SetCurrentTab depends. Any other index throws.
    /// </summary>
    public GameButton GetButton(int tabIndex) => (TeamTab.TabIndex)tabIndex switch
    {
        TeamTab.TabIndex.Join => joinButton,
        TeamTab.TabIndex.Search => searchButton,
        TeamTab.TabIndex.Create => createButton,
        var other => throw new NotImplementedException($"{other}"),
    };

    protected override void Build()
    {
        var row = new Stack(Axis.Horizontal, 0.08f) { Children = { joinButton, searchButton, createButton } };
        foreach (var index in Enumerable.Range(0, row.Children.Count))
        {
            // The loop variable is new in each round, so each button keeps its own index.
            GetButton(index).Clicked = () => OnClickTab(index);
        }

        var sill = new Sprite("tab-sill") { Width = SocialPanel.InnerWidth, Y = -TabSize.Y / 2 };
        Object.Add(SocialPanel.AtTop(TabSize.Y / 2, row, sill));
    }

    /// <summary>
    /// Each enabling goes back to Join, whatever was chosen before; TeamTab then restores its own
    /// index when it redraws.
    /// </summary>
    protected override void OnEnable() => SetCurrentTab((int)TeamTab.TabIndex.Join);

    sealed class Tab : GameButton
    {
        readonly Sprite image = new() { Size = TabSize };
        readonly Label caption;

        public Tab(TeamTab.TabIndex index) : base(TabSize)
        {
            Name = $"{index} tab";
            Sound = TeamKit.ClickSound;
            caption = new Label($"{index}", Lettering.Body);
            Children.Add([image, caption]);
            // Needs the caption, so it comes after that is made.
            Show(isChosen: false);
        }

        public void Show(bool isChosen)
        {
            image.Image = isChosen ? "tessar_top_title_bg" : "team_top_title_bg_dimd";
            caption.Style = isChosen ? Lettering.Outlined(0.6f, Palette.Forest) : Lettering.Body;
            caption.Y = isChosen ? 0.02f : -0.06f;
        }
    }
}
