/*
 * Shows the screens met before the map: loading, the consent windows and a test purchase. Unlike a
 * start at a given level, these start the whole game and stop it early, so what appears depends on
 * whether the terms count as agreed. The consent samples build on Terms, which leaves them open.
 */
namespace Look;

static class StartupSamples
{
    [Sample("LoadingScene")]
    static void Loading(HeadlessHost host)
    {
        // Must be set before the start, or the terms would come up in place of the loading scene.
        Platform.IsTOSAgreed = true;
        host.Start(new QuibBloomGame());
        host.Run(2.5);
    }

    // The terms follow the system's language and country: try LANG=ko_KR.UTF-8.
    [Sample("ZNConsent")]
    static void Terms(HeadlessHost host)
    {
        host.Start(new QuibBloomGame());
        host.Run(0.5);
    }

    [Sample("ZNConsent.Ticked")]
    static void TermsTicked(HeadlessHost host)
    {
        Terms(host);
        // The list is a copy, so a click may change the tree while the loop runs.
        foreach (var toggle in World.Root.GetAll<ConsentToggle>().ToList())
        {
            host.Click(toggle.Children[1]);
        }

        host.Run(0.5);
    }

    [Sample("ConsentWorld")]
    static void TermsWorld(HeadlessHost host) => Consent(host, "ConsentWorld");

    [Sample("ConsentKR_Portrait")]
    static void TermsKR(HeadlessHost host) => Consent(host, "ConsentKR_Portrait");

    [Sample("ConsentEU_Portrait")]
    static void TermsEU(HeadlessHost host) => Consent(host, "ConsentEU_Portrait");

    [Sample("ConsentTargetingAds")]
    static void Ads(HeadlessHost host) => Consent(host, "ConsentTargetingAds");

    [Sample("ATTHelper")]
    static void Tracking(HeadlessHost host)
    {
        Terms(host);
        ZNConsentBehaviour.Instance.ShowWindow(ZNConsentBehaviour.WindowType.ATT);
        host.Run(0.5);
    }

    [Sample("TestPurchase")]
    static void TestPurchase(HeadlessHost host)
    {
        Loading(host);
        Brimwell.Purchase("masterofepisode", _ => { });
        host.Run(0.5);
    }

    static void Consent(HeadlessHost host, string template)
    {
        Terms(host);
        // Clears out the window that Terms opened, so the template stands alone under the same
        // object.
        ZNConsentBehaviour.Instance.Object.DestroyChildren();
        Templates.Create(template, ZNConsentBehaviour.Instance.Object);
        host.Run(0.5);
    }
}
