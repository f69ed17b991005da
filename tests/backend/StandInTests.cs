/*
 * Runs the game's own web clients and account code against a local test server, to pin down what
 * other tests rely on: the server's clock, its saved state and its injected faults.
 * TestServer.Start gives each test a server of its own, disposed when the test ends. Tests about
 * saving pass it a temporary StateFolder, so that a second server or a direct file read can see
 * what the first one stored.
 */
using QorvModule.StoreUpdateQorvServer;
using StandIn;

namespace Tests;

public class StandInTests
{
    [Fact]
    public void ThePlatformsClientsUnderstandTheControlCentreTheTimeAndTheUpdates()
    {
        // The expected date below is the server's starting day, 2027-03-10, plus these three days.
        using var server = TestServer.Start(new() { GrantsDeveloper = true });
        server.AdvanceClock(TimeSpan.FromDays(3));
        server.Get<UpdateService>().Suggest(new("2.0.0", 200, 3, "Newer"));
        Fresh.Run(host =>
        {
            server.Connect();
            host.AwaitReal(ControlCenter.GetControlCenterInfo());
            Assert.True(Profile.IsEnableCheat);

            host.UntilReal(() => ServerTime.Instance.IsValidServerTime);
            Assert.Equal(new DateTime(2027, 3, 13), ServerTime.Instance.GetServerTime().Date);

            Assert.Equal("2.0.0", Assert.Single(host.AwaitReal(new QorvServerVersionSuggestionsGetter().Get(default))).version);
        });
    }

    [Fact]
    public void AccountsOutliveTheServer()
    {
        using var folder = new TempFolder();
        AccountService.Account account;
        using (var first = TestServer.Start(new() { StateFolder = folder.Path }))
        {
            account = first.Get<AccountService>().Create();
        }

        using var second = TestServer.Start(new() { StateFolder = folder.Path });
        Assert.Equal(account.UserId, second.Get<AccountService>().OwnerOf(account.Session));
    }

    [Fact]
    public void ChangesWithinAChangeAreSavedTogetherAtItsEnd()
    {
        using var folder = new TempFolder();
        using var server = TestServer.Start(new() { StateFolder = folder.Path });
        // Reads the file anew at each call, so the same check can be made inside the change, where
        // the new id must still be absent, and after it.
        string Saved() => File.ReadAllText(Path.Combine(folder.Path, "state.json"));
        var userId = server.Change(() =>
        {
            var account = server.Get<AccountService>().Create();
            Assert.DoesNotContain(account.UserId, Saved());
            return account.UserId;
        });

        Assert.Contains(userId, Saved());
    }

    [Fact]
    public void AFaultMeetsOneCallAndDoesItsWorkOnlyWhenCutAfterIt()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            foreach (var fault in Enum.GetValues<Fault>())
            {
                var before = server.Get<AccountService>().All().Length;
                server.Faults.Next("/accounts/CreateId", fault);
                // A silent server ends the call only by timeout, so that case waits 0.3 seconds
                // instead of 30.
                var (error, text) = host.AwaitReal(Create(fault == Fault.Silence ? 0.3f : 30));
                // Refuse and Garbage still deliver an answer, so they don't count as network
                // errors; the other faults do.
                Assert.Equal(fault is not (Fault.Refuse or Fault.Garbage), error.isNetworkError);
                Assert.DoesNotContain("success", text ?? "");
                // CutAfter loses the reply once the account exists, so the count grows by one
                // there and stays put for the other faults.
                Assert.Equal(before + (fault == Fault.CutAfter ? 1 : 0), server.Get<AccountService>().All().Length);
                // The fault must be used up first, or the clean call below could meet it.
                host.UntilReal(() => !server.Faults.IsPending);
                Assert.Contains("success", host.AwaitReal(Create(30)).text);
            }

            Task<(WebRequestError error, string? text)> Create(float timeout) =>
                WebRequestHelper.Post(server.Origin + "/accounts/CreateId", "", timeout);
        });
    }
}
