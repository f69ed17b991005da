/*
 * Opens Google Play's update screen for the suggestion that StoreUpdateChecker chose. IsAvailable
 * decides by Android API level, and Show passes the suggestion's priority to ShowManually, which
 * starts the update through AppUpdateHelper.
 */
using System.Globalization;
using QorvModule.StoreUpdateBase;

namespace QorvModule.StoreUpdateGoogleStore;

/// <summary>Google Play's own update screen, which only an update that is a must does not let the player past.</summary>
public sealed class GoogleSystemUpdatePopupHandler : ISystemUpdatePopupHandler
{
    const int LastApiLevelWithoutUpdates = 20;
    const string SimulationPrefix = "AndroidAPILevel";

    // A developer tries an old phone by having the test server's message say "AndroidAPILevel:19".
    static int SimulatedApiLevel =>
        StoreUpdateChecker.VersionSuggestion?.message is { } message
        && message.StartsWith(SimulationPrefix, StringComparison.Ordinal)
        && int.TryParse(message.Split(':')[^1], CultureInfo.InvariantCulture, out var level)
            ? level
            : 0;

    /// <summary>
    /// Level 21 is the first to pass. In cheat mode the device's level is ignored, and a message
    /// without the prefix or a readable number counts as 0, so the screen is unavailable.
    /// </summary>
    public bool IsAvailable() =>
        (Profile.IsEnableCheat ? SimulatedApiLevel : NativeInterface.GetAndroidAPILevel()) > LastApiLevelWithoutUpdates;

    public Task Show() =>
        StoreUpdateChecker.VersionSuggestion is { } chosen ? ShowManually(chosen.UpdatePriority) : Task.CompletedTask;

    public async Task ShowManually(UpdatePriority priority)
    {
        // Does nothing while a check is under way, without a suggestion or once updates are
        // disabled, whatever priority is passed.
        if (!StoreUpdateChecker.IsNeedUpdate())
        {
            return;
        }

        Debugger.Verbose($"{nameof(GoogleSystemUpdatePopupHandler)}.{nameof(ShowManually)} : {priority}");
        // StartUpdate rethrows only for an immediate update; the failure is logged and ends here.
        try
        {
            await AppUpdateHelper.StartUpdate(priority == UpdatePriority.MustImmediately
                ? AppUpdateOptions.ImmediateAppUpdateOptions(allowAssetPackDeletion: false)
                : AppUpdateOptions.FlexibleAppUpdateOptions(allowAssetPackDeletion: false));
        }
        catch (Exception error)
        {
            Debugger.Error("AppUpdateHelper.ShowManually Failed!");
            Debugger.Error(error.ToString());
        }
    }
}
