/*
 * Builds the debug pad's canvas, which starts hidden, and opens it when a gesture detector calls
 * OnGestureAccepted. The first opening runs Initialize, which turns the initializer's creators
 * into tabs; later openings only show the canvas again. AddCheatPadView takes a view and a tab
 * from the pool and keeps them as a pair in cheatViewInfos, and RemoveCheatPadView gives them back
 * by key. Toggles do not report changes made in code, so ShowChosenView has to follow such a
 * change to bring the views in line.
 */
namespace QorvModule.CheatPad;

/// <summary>The debug pad: a panel of tabs over every screen, which a long right click or three fingers open.</summary>
[Template(Name)]
public sealed class CheatPadObject : Component
{
    public const string Name = "CheatPadObject";

    const float Width = 10.4f;
    const float Fit = 0.96f;
    const int TabsInARow = 3;

    readonly SceneObject canvas = new("Canvas") { Active = false };
    readonly ToggleGroup toggleGroup = new();
    readonly Grid tabBar = new(TabsInARow, CheatPadTabView.Size, 0.1f);
    readonly Space viewParent = new(PadView.Width, PadView.Height);
    readonly List<CheatViewInfo> cheatViewInfos = [];
    readonly Panel panel;
    bool isInitialized;

    public CheatPadObject() => panel = new Panel("Debug pad", OnClickClose, Width) { Y = -0.3f, Rows = { tabBar, viewParent } };

    public ICheatPadInitializer? Initializer { get; set; }

    public bool IsActive() => canvas.ActiveInHierarchy;

    public void OnGestureAccepted()
    {
        if (Profile.IsEnableCheat && !canvas.Active)
        {
            if (!isInitialized)
            {
                Initialize();
            }

            canvas.Active = true;
        }
    }

    public void OnClickClose() => canvas.Active = false;

    public void AddCheatPadView(ICheatPadViewCreator creator, string? removeKey, bool isOn)
    {
        // A creator whose template yields no item adds no tab, and the rest of the pad goes on
        // without it.
        if (Pool.GetItem(creator.GetTemplateName()) is not { } view)
        {
            return;
        }

        // Hidden first, so that the state of its tab decides whether the view is shown.
        view.Active = false;
        view.SetParent(viewParent);
        view.Position = Vector2.Zero;
        view.Zoom = 1;
        var tab = Pool.GetItem<CheatPadTabView>(CheatPadTabView.Name, tabBar)!;
        tab.Init(creator.GetTabTitle(), view, toggleGroup, isOn);
        cheatViewInfos.Add(new(removeKey, view, tab));
        ShowChosenView();
    }

    public void RemoveCheatPadView(string? removeKey)
    {
        // FindAll returns a list of its own, so entries can be removed from cheatViewInfos inside
        // the loop. A null key matches the tabs that Initialize adds, as they are stored with
        // null.
        foreach (var info in cheatViewInfos.FindAll(info => info.removeKey == removeKey))
        {
            info.tab.toggle.IsOn = false;
            Pool.Abandon(info.tab.Object);
            Pool.Abandon(info.view);
            cheatViewInfos.Remove(info);
        }

        // Before the first opening no tab needs to be chosen, since Initialize does that itself.
        if (isInitialized && toggleGroup.Current == null)
        {
            ChooseFirstTab();
        }
    }

    protected override void Build()
    {
        // Over the terms, whose tab it holds; an alert, which comes later at the same order, lies over the pad.
        Object.Order = Layer.SystemDialogs + 1;
        Object.Add(canvas).Children.Add([new Backdrop { Blurs = false }, panel]);
        canvas.AddComponent(new BackKeyOwner { Escaped = OnClickClose });
        Object.AddComponent<PreserveSceneObject>();
        // The detectors sit on the pad's own object and not on the canvas, which is inactive just
        // when they have to notice a gesture.
        Object.AddComponent(new RightClickGestureDetector { onGestureAccepted = OnGestureAccepted });
        Object.AddComponent(new MultiTouchGestureDetector { onGestureAccepted = OnGestureAccepted });
    }

    protected override void Update()
    {
        // Checked at every update, so a pad that is open when the flag goes off closes by itself.
        if (!Profile.IsEnableCheat)
        {
            OnClickClose();
        }
    }

    void Initialize()
    {
        Initializer ??= new DefaultCheatPadInitializer();
        foreach (var creator in Initializer.CheatPadViewCreators)
        {
            AddCheatPadView(creator, null, isOn: false);
        }

        // A reference width of 720 gives 0.96 * 720 / 720 = 0.96, and one of 1440 gives 0.48, half
        // the size.
        panel.Zoom = Fit * DefaultCheatPadInitializer.Side / Initializer.ReferenceScale.X;
        ChooseFirstTab();
        isInitialized = true;
    }

    void ChooseFirstTab()
    {
        // Tabs added before the first opening stand ahead of the initializer's, so the first of
        // those is chosen. An empty list is left as it is.
        cheatViewInfos.FirstOrDefault()?.tab.toggle.IsOn = true;
        ShowChosenView();
    }

    // Toggles call back only for a tap.
    void ShowChosenView() => cheatViewInfos.ForEach(info => info.tab.toggleActivator.OnValueChanged(info.tab.toggle.IsOn));

    sealed record CheatViewInfo(string? removeKey, SceneObject view, CheatPadTabView tab);
}

/// <summary>Lets its object outlive a scene load.</summary>
public sealed class PreserveSceneObject : Component
{
    protected override void Awake() => World.Keep(Object);
}
