/*
 * Holds one text in five fields and picks between them in TextOf, which reading and writing share.
 */
namespace QorvModule.Utility;

/// <summary>One text in each language of <see cref="Locale"/>; it reads as the current one.</summary>
public sealed class LocaleString
{
    public string EN = "", SE = "", DK = "", NO = "", DE = "";

    public static implicit operator string(LocaleString text) => text.ToString();

    /// <summary>
    /// Enum.Parse is case-sensitive and throws for a name that LocaleType lacks.
    /// </summary>
    public void Set(string locale, string value) => TextOf(Enum.Parse<LocaleType>(locale)) = value;

    public void SetAll(string value) => EN = SE = DK = NO = DE = value;

    public override string ToString() => TextOf(Locale.current);

    /// <summary>
    /// Returning a reference lets Set assign straight into the chosen field. A locale without a
    /// branch here uses EN.
    /// </summary>
    ref string TextOf(LocaleType locale) =>
        ref locale == LocaleType.SE ? ref SE
        : ref locale == LocaleType.DK ? ref DK
        : ref locale == LocaleType.NO ? ref NO
        : ref locale == LocaleType.DE ? ref DE
        : ref EN;
}
