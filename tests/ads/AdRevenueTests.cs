/*
 * Follows paid events from the puppet advert to the attribution SDK and the platform totals, with
 * a local server answering the cap request. A second test covers the limited-use request to the
 * audience network.
 */
using Zintra.Promotion;
using static QuibBloom.AdManager;
using static Tests.Ads;

namespace Tests;

public class AdRevenueTests
{
    [Fact]
    public void OnlyAStatedRevenueIsCappedAndOnlyForAttribution()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            server.Connect("/ads");
            var reported = Spy.On<IAppsFlyerSdk>(out var sdk).Calls;
            AppsFlyerManager.Sdk = sdk;
            var video = (PuppetNetwork.Ad)Run(host).Network.Newest[AdType.VIDEO]!;
            Pay(AdPrecision.Estimated);
            Assert.Empty(server.CallsTo("/ads/api/v1/ecpm_cap"));
            Pay(AdPrecision.PublisherProvided);
            server.Faults.Next("/ads/api/v1/ecpm_cap", StandIn.Fault.Garbage);
            Pay(AdPrecision.PublisherProvided);
            // 4000 millionths are 0.004. The estimate goes out as it is, the stated revenue is
            // capped to 0.0025, and a garbled server reply leaves the third uncapped. The
            // platform's total ignores the cap: 3 times 0.004 is 0.012.
            Assert.Equal([0.004, 0.0025, 0.004], reported.Select(call => Math.Round((double)call.Arguments[2]!, 6)));
            Assert.Equal((3, 0.012), (Platform.IAARewardImp, Math.Round(Platform.IAARevenue, 6)));

            void Pay(AdPrecision precision)
            {
                var before = reported.Count;
                video.Pay(new(4000, precision, "USD"));
                // The cap is fetched in real time, so each payment waits for its report; otherwise
                // the order of the three could change.
                host.UntilReal(() => reported.Count > before);
            }
        });
    }

    [Fact]
    public void TheAudienceNetworkIsAskedOnceForLimitedUseWhenThereIsOne() => Fresh.Run(_ =>
    {
        // Without an SDK this call must not use up the one request.
        AdSettingSender.OnRuntimeMethodLoad();
        var requests = Spy.On<IAudienceNetworkSdk>(out var sdk).Calls;
        AdSettings.Sdk = sdk;
        AdSettingSender.OnRuntimeMethodLoad();
        AdSettingSender.OnRuntimeMethodLoad();

        Assert.Equal([new[] { "LDU" }, 0, 0], Assert.Single(requests).Arguments);
    });
}
