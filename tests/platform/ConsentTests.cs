/*
 * Covers how consent to the terms and to targeted ads is stored, broadcast and withdrawn. Answers
 * enter through the setters on Platform, leave through OnChangeConsentAgree and are kept in
 * Preferences, where some tests write older keys directly. The region that shapes the broadcast
 * comes from the culture, so the culture is set first.
 */
namespace Tests;

public class ConsentTests
{
    /// <summary>
    /// A bare language such as "it" still resolves to a country, while es-419 names no country and
    /// gives ZZ. DE, BR and IT broadcast both answers, CH and ZZ just the terms.
    /// </summary>
    [Theory]
    [InlineData("de-DE", "DE", "TOS_Agreed Targeting_Ads_Agreed")]
    [InlineData("pt-BR", "BR", "TOS_Agreed Targeting_Ads_Agreed")]
    [InlineData("it", "IT", "TOS_Agreed Targeting_Ads_Agreed")]
    [InlineData("de-CH", "CH", "TOS_Agreed")]
    [InlineData("es-419", "ZZ", "TOS_Agreed")]
    [InlineData("", "ZZ", "TOS_Agreed")]
    public void TheRegionDecidesWhichAnswersAreBroadcast(string culture, string region, string expected) => Fresh.Run(host =>
    {
        Boot.UseCulture(culture);
        List<Platform.CONSENT> told = [];
        Platform.OnChangeConsentAgree += (type, _) => told.Add(type);
        host.Await(Platform.InitConsentAsync(null));
        Assert.Equal((region, expected), (NativeInterface.GetCurrentLocaleID(), string.Join(' ', told)));
    });

    [Fact]
    public void AnOlderAgreementCountsUntilThePlayerRefuses() => Fresh.Run(_ =>
    {
        Assert.False(Platform.IsTOSAgreed);
        Preferences.SetInt("ZN_TermsAgree", 1);
        Assert.True(Platform.IsTOSAgreed);

        Platform.IsTOSAgreed = false;
        Assert.False(Platform.IsTOSAgreed || Preferences.HasKey("ZN_TermsAgree") || Preferences.HasKey("GDPR_Agreed"));
        Preferences.SetInt("GDPR_Agreed", 1);
        // A refusal outlasts the older key: GDPR_Agreed is back at 1, but the answer stays no.
        Assert.False(Platform.IsTOSAgreed);
    });

    [Fact]
    public void AnAnswerReachesEveryoneThoughOneOfThemFails() => Fresh.Run(host =>
    {
        List<bool> heard = [];
        // Subscribed first, so the second handler hears nothing if one exception ends the
        // broadcast. Two answers give two logged errors.
        Platform.OnChangeConsentAgree += (_, _) => throw new InvalidOperationException("this SDK is broken");
        Platform.OnChangeConsentAgree += (_, isAgreed) => heard.Add(isAgreed);
        Platform.IsTOSAgreed = true;
        Platform.IsTOSAgreed = false;
        Assert.Equal([true, false], heard);
        Assert.Equal(2, host.TakeErrors().Count);
    });

    [Fact]
    public void TheAgreementTimeIsThatOfTheFirstYesSinceTheLastNo() => Fresh.Run(host =>
    {
        List<string> times = [];
        foreach (var answer in new[] { true, true, false, true })
        {
            Platform.IsTargetingAdsAgreed = answer;
            times.Add(Platform.GetTargetingAdsAgreedTime());
            host.Clock.Advance(TimeSpan.FromHours(1));
        }

        // The answers fall at 12, 13, 14 and 15 o'clock: the repeated yes keeps 12:00, the no
        // clears it and the next yes stamps 15:00.
        Assert.Equal(["03/10/2027 12:00:00", "03/10/2027 12:00:00", "", "03/10/2027 15:00:00"], times);
    });

    [Theory]
    [InlineData("", "other", true)]
    [InlineData("", "TERNWICK", false)]
    [InlineData("Ternwick", "Ternwick", true)]
    [InlineData("abc", "ABC", false)]
    public void ConsentDoesNotPassToAnotherPublisher(string earlier, string current, bool isKept) => Fresh.Run(_ =>
    {
        Boot.UseCulture("tr-TR");
        Resources.Replace("qorvplatform.configuration", $$"""{"pubid":"{{current}}"}""");
        Preferences.SetString(PublisherTransfer.BEFORE_PUBLISHER_KEY, earlier);
        Preferences.SetInt("GDPR_Agreed", 1);
        Platform.IsTargetingAdsAgreed = true;
        // Both consents must be in place before this call, since it is what drops them.
        PublisherTransfer.Init();

        Assert.Equal((isKept, isKept), (Platform.IsTOSAgreed, Platform.IsTargetingAdsAgreed));
        // The current publisher is stored whether or not consent was kept, ready for the next
        // comparison.
        Assert.Equal(current, Preferences.GetString(PublisherTransfer.BEFORE_PUBLISHER_KEY));
    });
}
