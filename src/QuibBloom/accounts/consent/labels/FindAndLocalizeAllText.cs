/*
 * When enabled, it listens to its own CustomLocalizationManager and moves that to the device's
 * language; the change comes back through OnChangeLanguage to ReloadAll, which hands the labels
 * beneath the object to Localize. The screens add this component after their rows, so that the
 * labels are there to be found. A label added later keeps its text until the next reload.
 */
namespace QorvModule.ZNConsent;

/// <summary>Puts every label beneath its object into the device's language. A label's name is its key.</summary>
public sealed class FindAndLocalizeAllText : Component, ILocalizationListener
{
    const string LinkStart = "<link=";
    const string LinkEnd = "</link>";
    const string LinkLook = "<color=#1a6fd6><u>";
    const string LinkLookEnd = "</u></color>";

    public CustomLocalizationManager customLocalizationManager { get; } = new();

    public static void ApplyLocalizedText(Label uiText, ZNConsentFontLoader languageFontLoader, string message)
    {
        uiText.Style = uiText.Style with { Font = languageFontLoader.DefaultAsset };
        // The table writes a line break as a backslash and an n. Colour and underline open before
        // the link and close after it, so the tags stay properly nested.
        var text = message.Replace(@"\n", "\n").Replace(LinkStart, LinkLook + LinkStart).Replace(LinkEnd, LinkEnd + LinkLookEnd);

        // East Asian letters fill their whole square and would stand out of a banner or a button made for Latin ones.
        var isTooTall = uiText.Style.Outline > 0 && languageFontLoader.DefaultAsset != null;
        // An outlined label in Korean shrinks to 80 per cent; in English DefaultAsset is null, and
        // the same label keeps its full size.
        uiText.Text = isTooTall ? $"<size=80%>{text}</size>" : text;
    }

    public void OnChangeLanguage(AppLanguage oldLanguage, AppLanguage newLanguage)
    {
        if (oldLanguage != newLanguage)
        {
            ReloadAll(newLanguage);
        }
    }

    public void ReloadAll(AppLanguage language)
    {
        try
        {
            // Inactive labels are included, so parts that are shown later already have their text.
            var labels = Object.GetAll<Label>(includeInactive: true).ToList();
            Debugger.Assert(labels.Count > 0, "FindAndLocalizeAllText.ReloadAll resource.Any() is false");
            foreach (var label in labels.Where(label => !string.IsNullOrWhiteSpace(label.Text)))
            {
                Localize(label, language);
            }
        }
        catch (Exception error)
        {
            // An exception ends the loop: labels already done keep their new text, and the rest
            // stay as they were.
            Debugger.Error($"FindAndLocalizeAllText.ReloadAll Exception {error}");
        }
    }

    protected override void OnEnable()
    {
        customLocalizationManager.AddListener(this);
        // When the manager already has the device's language, OnChangeLanguage would ignore the
        // change as none, so the labels are filled here.
        if (customLocalizationManager.GetLanguage() == DeviceLanguage.Current)
        {
            ReloadAll(DeviceLanguage.Current);
        }

        customLocalizationManager.ChangeLanguage(DeviceLanguage.Current);
    }

    protected override void OnDisable() => customLocalizationManager.RemoveListener(this);

    void Localize(Label label, AppLanguage language)
    {
        // An empty translation counts as missing. English then steps in with the font for English,
        // and if that is missing too, the label keeps its text.
        if (customLocalizationManager.TryGetString(label.Name, out var text) && text.Length > 0)
        {
            ApplyLocalizedText(label, new(language), text);
        }
        else if (customLocalizationManager.TryGetEnglishString(label.Name, out text) && text.Length > 0)
        {
            ApplyLocalizedText(label, new(AppLanguage.English), text);
        }

        // Comes last, because the text just set from the table may bring the placeholder with it.
        if (label.Text.Contains("{0}"))
        {
            label.Text = label.Text.Replace("{0}", ZNConsentBehaviour.Instance.Setting.companyDisplayName);
        }
    }
}
