namespace QorvModule.StoreUpdateBase;

/// <summary>
/// Whether to ask the player for an update. The check runs only when <see cref="InitializeAsync"/> is called, which the game
/// does not do; until then it counts as under way and every question is answered with no.
/// </summary>
public static partial class StoreUpdateChecker
{
    const float OldQuestionSeconds = 5;

    /// <summary>Carries null when no update is wanted.</summary>
    public static event Action<VersionSuggestion?>? OnCheckCompleted;

    public static bool IsProgressing { get; private set; } = true;

    public static bool Disabled { get; private set; }

    public static VersionSuggestion? VersionSuggestion { get; private set; }

    public static LocalVersionGetter LocalVersionGetter { get; } = new();

    public static IStoreVersionGetter? StoreVersionGetter { get; set; }

    public static IVersionSuggestionsGetter? VersionSuggestionsGetter { get; set; }

    public static ISystemUpdatePopupHandler? SystemUpdatePopupHandler { get; set; }

    public static bool IsNeedUpdate() => !IsProgressing && VersionSuggestion != null && !Disabled;

    public static bool IsNeedUpdateOnce()
    {
        var isNeeded = IsNeedUpdate();
        DisableStoreUpdate();
        return isNeeded;
    }

    public static void DisableStoreUpdate() => Disabled = true;

    /// <summary>Gives a check that is under way so much game time to end.</summary>
    public static async Task<bool> IsNeedUpdateAsync(float timeOutSeconds)
    {
        if (IsProgressing)
        {
            var patience = Wait.Seconds(timeOutSeconds);
            await Frame.Until(() => !IsProgressing || patience.IsDone);
        }

        return VersionSuggestion != null && !Disabled;
    }

    [Obsolete("Use IsNeedUpdateAsync.")]
    public static async Task<bool> IsStoreUpdated(Action<bool>? result = null)
    {
        var isNeeded = await IsNeedUpdateAsync(OldQuestionSeconds);
        result?.Invoke(isNeeded);
        return isNeeded;
    }

    public static VersionSuggestion? GetVersionSuggestion() => VersionSuggestion;

    /// <summary>Calls at once when the check is already over.</summary>
    public static void AddCallback(Action<VersionSuggestion?> onCheckCompleted)
    {
        if (IsProgressing)
        {
            OnCheckCompleted += onCheckCompleted;
        }
        else
        {
            onCheckCompleted(VersionSuggestion);
        }
    }

    public static bool IsAvailableSystemUpdatePopup() => SystemUpdatePopupHandler?.IsAvailable() ?? false;

    public static void ShowSystemUpdatePopup() => SystemUpdatePopupHandler?.Show().Forget();
}
