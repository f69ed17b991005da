namespace QorvModule.ZNConsent;

/// <summary>
/// The face for one language. Chinese and Japanese share letters but not their forms, so the language must choose.
/// </summary>
public sealed class ZNConsentFontLoader(AppLanguage language)
{
    /// <summary>Null leaves the choice to the engine, letter by letter.</summary>
    public string? DefaultAsset { get; } = language switch
    {
        AppLanguage.Chinese or AppLanguage.ChineseSimplified or AppLanguage.ChineseTraditional => Fonts.Chinese,
        AppLanguage.Japanese => "MPLUSRounded",
        AppLanguage.Korean => "Jua",
        _ => null,
    };
}
