using System.Runtime.CompilerServices;

namespace QorvModule.ZNConsent;

/// <summary>
/// Runs the consent flows. Its screens are no popups: they lie above the screen lock, over whatever scene there is.
/// </summary>
[Template("ZNConsent")]
public sealed partial class ZNConsentBehaviour : Component, ICheatPadViewCreator
{
    const string TabName = "ZNConsent";

    static ZNConsentBehaviour? instance;

    Action? storedCallback;
    IDisposable? asking;

    public enum WindowType
    {
        ConsentKR,
        ConsentEU,
        ConsentWorld,
        TargetingAds,
        ATT,
    }

    public static ZNConsentBehaviour Instance
    {
        get
        {
            if (instance is not { IsDestroyed: false })
            {
                instance = World.Find<ZNConsentBehaviour>() ?? Templates.Create("ZNConsent").Get<ZNConsentBehaviour>()!;
            }

            return instance;
        }
    }

    public ZNConsentSetting Setting
    {
        get => field ??= LoadSetting();
        set;
    }

    /// <summary>Shows the terms unless they were accepted before, and calls back once they are.</summary>
    public void Begin(Action? callback)
    {
        Lock();
        storedCallback = callback;
        if (Platform.IsTOSAgreed)
        {
            FinishConsent();
        }
        else if (NativeInterface.GetCurrentLocaleID()?.Contains("KR", StringComparison.Ordinal) == true)
        {
            ShowTOSKR();
        }
        else
        {
            ShowTOSWorld();
        }
    }

    /// <summary>For developers: opens one screen by itself.</summary>
    public void ShowWindow(WindowType type)
    {
        Object.DestroyChildren();
        Action show = type switch
        {
            WindowType.ConsentKR => ShowTOSKR,
            WindowType.ConsentEU or WindowType.ConsentWorld => ShowTOSWorld,
            WindowType.TargetingAds => ShowTargetingAds,
            WindowType.ATT => ShowATTPrePrompt,
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
        };
        show();
    }

    public string GetTabTitle() => TabName;

    public string GetTemplateName() => ZNConsentCheatView.Name;

    // The playfield is upright in every window, so each screen has that one layout.
    internal void ShowTOSKR() => Open<ConsentKR>("ConsentKR_Portrait", OnDidClickStartPlayingKR);

    internal void ShowTOSEU() => Open<ConsentEU>("ConsentEU_Portrait", OnDidClickStartPlayingEU);

    internal void ShowTOSWorld() => Open<ConsentWorld>("ConsentWorld", OnDidClickStartPlayingWorld);

    internal void ShowTargetingAds()
    {
        if (GetOrCreate<ConsentTargetingAds>("ConsentTargetingAds", nameof(ShowTargetingAds)) is { } screen)
        {
            screen.OnDidClickSave -= OnDidClickSaveTargetingAds;
            screen.OnDidClickSave += OnDidClickSaveTargetingAds;
            screen.Show();
        }
    }

    protected override void Build() => Object.Order = Layer.SystemDialogs;

    // Only a developer has a pad, and asking for a missing one is worth a warning.
    protected override void OnEnable() => CheatPadManager.Instance.CheatPadObject?.AddCheatPadView(this, TabName, isOn: false);

    protected override void OnDisable() => CheatPadManager.Instance.CheatPadObject?.RemoveCheatPadView(TabName);

    // A question that vanishes with its scene has no answer to wait for.
    protected override void OnDestroy() => asking?.Dispose();

    static ZNConsentSetting LoadSetting()
    {
        var setting = SettingsAsset.Load<ZNConsentSetting>(Application.CompanyName) ?? new();
        Debugger.Assert(setting.DidFillEverything(), "ZNConsent : Fill everything!");
        return setting;
    }

    void Open<T>(string template, Action confirmed, [CallerMemberName] string opener = "") where T : TermsScreen
    {
        if (GetOrCreate<T>(template, opener) is { } screen)
        {
            // A screen that stands already must not finish the flow twice.
            screen.OnDidClickStartPlaying -= confirmed;
            screen.OnDidClickStartPlaying += confirmed;
            screen.Show();
        }
    }

    // Without its screen a flow ends unanswered: the lock must not stay on, and the question comes again at the next start.
    T? GetOrCreate<T>(string template, string opener) where T : Component
    {
        try
        {
            return Object.GetInChildren<T>(includeInactive: true) ?? Templates.Create(template, Object).Get<T>();
        }
        catch (Exception error)
        {
            Debugger.Assert(false, $"ZNConsentBehaviour.{opener} resource is null: {error.Message}");
            FinishConsent();
            return null;
        }
    }

    void OnDidClickStartPlayingKR() => Finish<ConsentKR>();

    void OnDidClickStartPlayingWorld() => Finish<ConsentWorld>();

    void OnDidClickStartPlayingEU() => Finish<ConsentEU>();

    void OnDidClickSaveTargetingAds() => Finish<ConsentTargetingAds>();

    void Finish<T>() where T : ConsentScreen
    {
        Object.GetInChildren<T>()?.Hide();
        FinishConsent();
    }

    void Lock()
    {
        asking?.Dispose();
        asking = ScreenLock.Hold();
    }

    void FinishConsent()
    {
        asking?.Dispose();
        Object.DestroyChildren();
        if (storedCallback != null)
        {
            TaskManager.ExecuteOnMainThread(storedCallback);
        }
    }
}
