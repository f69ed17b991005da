/*
 * Opens a chosen consent window or switches the open dialogs to a chosen language, and closes the
 * pad so that the result can be seen. Both dropdowns pass on an index, which is turned back into a
 * window type or a language. Each showing of the tab clears the window choice and reads the
 * language again.
 */
namespace QorvModule.ZNConsent;

/// <summary>Shows any of the consent screens, in any of their languages.</summary>
[Template(Name)]
public sealed class ZNConsentCheatView : PadView
{
    public const string Name = "ZNConsentCheatView";

    /// <summary>
    /// The options are listed in this order, and SelectLanguage looks the index up here: 3 is
    /// German.
    /// </summary>
    static readonly AppLanguage[] languages =
    [
        AppLanguage.English, AppLanguage.Japanese, AppLanguage.Chinese, AppLanguage.German, AppLanguage.Russian,
        AppLanguage.French, AppLanguage.Spanish, AppLanguage.Portuguese, AppLanguage.Italian,
    ];

    /// <summary>
    /// GetNames sorts by value, so the cast in SelectWindow fits as long as the values run from 0
    /// without gaps.
    /// </summary>
    readonly Dropdown windowDropdown = List("Window", Enum.GetNames<ZNConsentBehaviour.WindowType>());
    readonly Dropdown languageDropdown = List("Language", languages.Select(language => $"{language}"));

    static ZNConsentBehaviour Behaviour => ZNConsentBehaviour.Instance;

    public static void SelectWindow(int index)
    {
        Behaviour.ShowWindow((ZNConsentBehaviour.WindowType)index);
        CheatPadManager.Instance.CloseCheatPad();
    }

    public static void SelectLanguage(int index) => DialogLanguage.Choose(languages[index]);

    protected override void Build()
    {
        base.Build();
        // OnEnable sets -1 for no window, and IndexOf gives -1 when the current language is not
        // listed, as with Korean.
        windowDropdown.AllowsNone = languageDropdown.AllowsNone = true;
        windowDropdown.Changed = SelectWindow;
        languageDropdown.Changed = SelectLanguage;
        Rows.Add([Row(windowDropdown.Name, windowDropdown), Row(languageDropdown.Name, languageDropdown)]);
    }

    protected override void OnEnable()
    {
        // Choosing what is chosen already would call nobody.
        windowDropdown.Selected = -1;
        languageDropdown.Selected = Array.IndexOf(languages, DialogLanguage.Current);
    }
}
