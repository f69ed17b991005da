namespace QorvModule.ZNConsent;

/// <summary>The consent screens' own string table: they are shown before the game's texts are loaded.</summary>
public sealed class CustomLocalizationManager : BaseLocalizationManager
{
    public CustomLocalizationManager() => Initialize();

    public override void Initialize()
    {
        var table = Resources.LoadText("ZNConsentLocalization");
        Debugger.Assert(table != null, "CustomLocalizationManager.LoadResources textAsset is null");
        localizationString.ClearStringInfos();
        localizationString.LoadStringInfosFromJson(table ?? "[]");
        base.Initialize();
    }

    public bool TryGetEnglishString(string key, out string message) =>
        localizationString.TryGetString(AppLanguage.English, key, out message);
}
