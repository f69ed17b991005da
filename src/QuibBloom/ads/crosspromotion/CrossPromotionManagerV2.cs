namespace QuibBloom;

public enum CP_Mode
{
    MAIN,
    LINEUP,
}

public enum CP_State
{
    HIDE,
    SHOW,
}

/// <summary>Shows the maker's other games: one playing on a button, or a row of icons. Only while the adverts run.</summary>
public sealed partial class CrossPromotionManagerV2 : Component
{
    public const string HostKey = "CrossPromotionHost";

    const string NotInitialized = "CrossPromotionManager is not initialized yet";
    const float ClickDelay = 0.3f;
    const int RotationOnHide = 2;

    Routine? co_onClick;
    float content_lastX;

    /// <summary>Null when no address is set, which is how the game ships.</summary>
    public static CrossPromotionManagerV2? Instance { get; private set; }

    public CP_Mode mode { get; private set; }

    public CP_State state { get; private set; }

    public string curZone { get; private set; } = "";

    public bool IsInitialized { get; private set; }

    public bool scrollMoving { get; private set; }

    public bool isCoOnClickRunning { get; private set; }

    /// <summary>Load phase: before the first scene.</summary>
    public static void OnRuntimeMethodLoad()
    {
        if (Servers.Url(HostKey, "") != null)
        {
            var holder = new SceneObject(nameof(CrossPromotionManagerV2)) { Order = Layer.PopupOverlays };
            Instance = World.Keep(holder).AddComponent<CrossPromotionManagerV2>();
        }
    }

    public void Show(string zone, CP_Mode mode)
    {
        if (!IsInitialized || !AdManager.Instance.Running)
        {
            Debugger.Verbose(IsInitialized ? "AdsFree users don't see CP" : NotInitialized);
            return;
        }

        if ((mode == CP_Mode.MAIN ? MainCount : LineupCount) == 0)
        {
            return;
        }

        Hide();
        curZone = zone;
        this.mode = mode;
        state = CP_State.SHOW;
        content.Offset = 0;
        content_lastX = 0;
        content.Active = mode == CP_Mode.LINEUP;
        foreach (var button in Buttons)
        {
            button.CurCP.Zone = zone;
            button.Active = true;
        }

        screen.FadeTo(1, 0.3f).From(0).Unscaled();
    }

    public void Hide()
    {
        if (!IsInitialized)
        {
            Debugger.Verbose(NotInitialized);
        }

        if (state == CP_State.HIDE)
        {
            return;
        }

        state = CP_State.HIDE;
        curZone = "";
        content.Active = false;
        foreach (var button in Buttons)
        {
            button.Active = false;
            button.CurCP.Stop();
        }

        if (mode == CP_Mode.LINEUP)
        {
            RotateOrder(RotationOnHide);
            if (AdManager.Instance.Running)
            {
                AdManager.Instance.ShowBanner();
            }
        }
    }

    /// <summary>The click waits a moment, so that the button is seen to spring back and a second tap can replace it.</summary>
    public void StartOnClickCo(CrossPromotion cp)
    {
        if (!scrollMoving)
        {
            isCoOnClickRunning = true;
            co_onClick = After(ClickDelay, () =>
            {
                isCoOnClickRunning = false;
                cp.OnClick();
            });
        }
    }

    public void StopOnClickCo()
    {
        co_onClick?.Stop();
        isCoOnClickRunning = false;
    }

    protected override void Update()
    {
        // An offer that opens over the result can be bought, and that ends these adverts too.
        if (state == CP_State.SHOW && !AdManager.Instance.Running)
        {
            Hide();
        }

        // It belongs to the screen that asked for it, not to a popup that opens over that.
        screen.Active = state == CP_State.SHOW && (!Scene.IsPopupOpen(curZone) || Scene.currentPopup?.Name == curZone);
        var isLineupUp = state == CP_State.SHOW && mode == CP_Mode.LINEUP;
        scrollMoving = isLineupUp && Math.Abs(content_lastX - content.Offset) > ScrollSensitivity;
        content_lastX = content.Offset;
        if (isLineupUp)
        {
            Director.HideBanner();
        }
    }

    protected override void OnDestroy() => Instance = null;
}
