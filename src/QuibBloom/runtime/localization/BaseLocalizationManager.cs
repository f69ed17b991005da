/*
 * Holds the current language, looks texts up in it and tells listeners when it changes. The
 * language is read from the preferences on construction, Initialize then announces it, and
 * ChangeLanguage stores and announces a new one.
 */
namespace QorvModule.Localization;

/// <summary>Follows the device's language until another is chosen. A derived manager fills the table.</summary>
public abstract class BaseLocalizationManager : ILocalizationManager
{
    const string CurrentLanguageKey = "QORVMODULE_LOCALIZATION_LANGUAGE";

    protected readonly LocalizationString localizationString = new();

    readonly List<ILocalizationListener> listeners = [];
    /// <summary>
    /// The device's language is only the fallback passed along for a missing preference.
    /// </summary>
    AppLanguage currentLanguage = (AppLanguage)Preferences.GetInt(CurrentLanguageKey, (int)DeviceLanguage.Current);

    public virtual AppLanguage GetLanguage() => currentLanguage;

    public virtual string GetString(string key) => localizationString.GetString(GetLanguage(), key);

    public bool TryGetString(string key, out string message) => localizationString.TryGetString(GetLanguage(), key, out message);

    public virtual void AddListener(ILocalizationListener listener) => listeners.Add(listener);

    public virtual void RemoveListener(ILocalizationListener listener) => listeners.Remove(listener);

    /// <summary>
    /// Reported as a change from Unknown, so listeners have to be added before this call to hear of
    /// the starting language.
    /// </summary>
    public virtual void Initialize() => OnChangeLanguage(AppLanguage.Unknown, currentLanguage);

    public virtual void ChangeLanguage(AppLanguage language)
    {
        if (language == currentLanguage)
        {
            return;
        }

        var old = currentLanguage;
        // Set and saved before the listeners are told, so one that asks for a text already gets
        // the new language.
        currentLanguage = language;
        PreferenceUtil.SetAndSave(CurrentLanguageKey, (int)language);
        OnChangeLanguage(old, language);
    }

    protected virtual void OnChangeLanguage(AppLanguage oldLanguage, AppLanguage newLanguage)
    {
        if (oldLanguage != newLanguage)
        {
            // Goes through a copy, so a listener may add or remove listeners while it is being
            // told.
            listeners.ToList().ForEach(listener => listener.OnChangeLanguage(oldLanguage, newLanguage));
        }
    }
}

/// <summary>Keeps the chosen language but tells nobody of a change.</summary>
public class LoadOnlyLocalizationManager : BaseLocalizationManager
{
    /// <summary>
    /// Silences Initialize as well as ChangeLanguage, which still stores the choice.
    /// </summary>
    protected override void OnChangeLanguage(AppLanguage oldLanguage, AppLanguage newLanguage) { }
}
