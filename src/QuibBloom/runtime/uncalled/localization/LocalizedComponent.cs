namespace QorvModule.Localization;

/// <summary>Shows its object in the current language, and follows changes for as long as it is enabled.</summary>
public abstract class LocalizedComponent : Component, ILocalizationListener
{
    public void OnChangeLanguage(AppLanguage oldLanguage, AppLanguage newLanguage) => Reload();

    protected abstract void Reload();

    protected override void OnEnable()
    {
        Reload();
        LocalizationHelper.AddListener(this);
    }

    protected override void OnDisable() => LocalizationHelper.RemoveListener(this);
}
