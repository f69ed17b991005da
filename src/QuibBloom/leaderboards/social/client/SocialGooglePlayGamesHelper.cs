/*
 * Connects SocialPlatformInstance to the Google Play Games client: Activate sets the client up and
 * makes it the active service, and after a sign-in SendPlayerStatData fetches the player's
 * statistics, which OnStats writes to analytics and the log.
 */
using QorvPlatform.Social;

namespace QorvPlatform.SocialInternal;

/// <summary>Joins the Google Play Games client, or what stands in for it.</summary>
public sealed class SocialGooglePlayGamesHelper : ISocialThirdPartyHelper
{
    const string Tag = "SocialPlatformContext.SendPlayerStatData : ";

    public void Activate()
    {
        // Without an instance, saved games stay off.
        PlayGames.Client.Initialize(new(EnableSavedGames: SocialPlatformInstance.Instance?.GpgsEnableSavedGames == true));
        SocialService.Active = PlayGames.Client;
    }

    public void SendPlayerStatData()
    {
        Debugger.Assert(SocialService.Active.Authenticated, $"{Tag}GooglePlayService Not Authenticated");
        PlayGames.Client.GetStats(OnStats);
    }

    public void UnAuthenticate() => PlayGames.Client.SignOut();

    static void OnStats(int status, PlayerStats? stats)
    {
        // A status of -1 with valid statistics passes, while the 1 that TestGameService answers
        // ends here.
        if (status > 0 || stats is not { Valid: true })
        {
            EngineLog.Info($"{Tag}Fail");
            return;
        }

        // The order of these seven values is all that tells them apart in the event.
        var text = $"{stats.AvgSessionLength}|{stats.ChurnProbability}|{stats.DaysSinceLastPlayed}|{stats.NumberOfPurchases}"
            + $"|{stats.NumberOfSessions}|{stats.SessionPercentile}|{stats.SpendPercentile}";
        AnalyticsHelper.LogEvent("PLAYER_STAT", SocialService.Active.LocalUserId, text);
        EngineLog.Info(Tag + text);
    }
}
