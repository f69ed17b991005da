using System.Globalization;

namespace QorvModule.Localization;

/// <summary>The language in which the system talks to the player.</summary>
public static class DeviceLanguage
{
    // In the order of AppLanguage.
    static readonly string[] Codes =
    [
        "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl", "en", "et", "fo", "fi", "fr", "de", "el", "he", "hu", "is",
        "id", "it", "ja", "ko", "lv", "lt", "no", "pl", "pt", "ro", "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi",
    ];

    public static AppLanguage Current => Of(CultureInfo.CurrentUICulture);

    public static AppLanguage Of(CultureInfo culture) => culture.TwoLetterISOLanguageName switch
    {
        // A system without a chosen language speaks English.
        "iv" => AppLanguage.English,
        "zh" => IsTraditional(culture.Name.Split('-')) ? AppLanguage.ChineseTraditional : AppLanguage.ChineseSimplified,
        "nb" or "nn" => AppLanguage.Norwegian,
        "hr" or "bs" => AppLanguage.SerboCroatian,
        var code => Array.IndexOf(Codes, code) is >= 0 and var index ? (AppLanguage)index : AppLanguage.Unknown,
    };

    static bool IsTraditional(string[] tags) => !tags.Contains("Hans") && tags.Any(tag => tag is "Hant" or "TW" or "HK" or "MO");
}
