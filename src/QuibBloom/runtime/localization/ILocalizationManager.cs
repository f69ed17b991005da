namespace QorvModule.Localization;

/// <summary>Something on screen that shows texts of the current language.</summary>
public interface ILocalizationListener
{
    void OnChangeLanguage(AppLanguage oldLanguage, AppLanguage newLanguage);
}

/// <summary>The current language and its texts.</summary>
public interface ILocalizationManager
{
    void ChangeLanguage(AppLanguage language);

    AppLanguage GetLanguage();

    void AddListener(ILocalizationListener listener);

    void RemoveListener(ILocalizationListener listener);

    void Initialize();

    string GetString(string key);

    /// <summary>Asks the current language only, without falling back to English.</summary>
    bool TryGetString(string key, out string message);
}
