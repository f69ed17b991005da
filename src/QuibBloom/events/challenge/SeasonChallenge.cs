namespace QuibBloom;

/// <summary>
/// A dated chain of special levels. One failure sends the player back to its start; its end is rewarded once.
/// One that is over stays until another begins, so nobody is thrown out at midnight.
/// </summary>
public static class SeasonChallenge
{
    /// <summary>The places on its map.</summary>
    public const int MostLevels = 10;

    /// <summary>Clearing it brings the badge.</summary>
    const int BadgeLevel = 10;

    const string Where = "EVENT_SEASONCHALLENGE";

    public static event Func<int>? GetLastClearedLevelIndex;

    public static SeasonChallengeInfo? Current { get; private set; }

    public static Data.Package? CurrentPack { get; private set; }

    public static int LevelCount => Levels.Length;

    /// <summary>The level to play next; <see cref="LevelCount"/> once all are cleared.</summary>
    public static int CurrentLevelIndex => Levels.Count(level => level.record.isClear);

    public static Data.Level? CurrentLevel => Array.Find(Levels, level => !level.record.isClear);

    public static bool ShownTutorial
    {
        get => Flag.IsSet(shownTutorialKey);
        set => Flag.Write(shownTutorialKey, value);
    }

    /// <summary>Closes the challenge for good.</summary>
    public static bool GotReward
    {
        get => Flag.IsSet(gotRewardKey);
        set => Flag.Write(gotRewardKey, value);
    }

    public static bool ShownPopup
    {
        get => Flag.IsSet(shownPopupKey);
        set => Flag.Write(shownPopupKey, value);
    }

    /// <summary>The chain is at stake. Ending the game now counts as losing it.</summary>
    public static bool OnPlay
    {
        get => Flag.IsSet(onPlayKey);
        set => Flag.Write(onPlayKey, value);
    }

    /// <summary>The won levels that the play under way may cost.</summary>
    public static int LevelsAtStake => OnPlay ? CurrentLevelIndex : 0;

    static DateTime Now => DeviceTimeController.Instance.Now;

    static Data.Level[] Levels => CurrentPack?.levels ?? [];

    static string shownTutorialKey => Current?.name + "_SeasonChallengeShownTutorial";
    static string gotRewardKey => GotRewardKeyOf(Current);
    static string shownPopupKey => Current?.name + "_SeasonChallengeShownPopup";
    static string onPlayKey => Current?.name + "_SeasonChallengeOnPlay";

    public static void Init(
        SeasonChallengeInfoList infoList, Func<Data.Package[]> getEventPacks, Func<int> getLastClearedLevelIndex)
    {
        var packs = getEventPacks();
        if (Current?.Holds(Now) == true || (FindUnpaid(infoList, packs) ?? infoList.Pick(Now)) is not { } info || info == Current)
        {
            return;
        }

        var pack = PackOf(info, packs);
        if (pack is not { levels.Length: > 0 and <= MostLevels })
        {
            Debugger.Error($"The challenge '{info.name}' is left out: no event pack of that name has 1 to {MostLevels} levels.");
            return;
        }

        Current = info;
        CurrentPack = pack;
        GetLastClearedLevelIndex = getLastClearedLevelIndex;
        Settle(isWon: false);
    }

    /// <summary>The first shot puts the whole chain at stake, unless the level was won before. Saved at once.</summary>
    public static void Begin(Data.Level level)
    {
        OnPlay = !level.record.isClear;
        Preferences.Save();
    }

    /// <summary>Ends the play of a level: lost, it takes the chain, but only if it had begun.</summary>
    /// <returns>Whether the chain is lost.</returns>
    public static bool Settle(bool isWon)
    {
        var isLost = OnPlay && !isWon;
        if (isLost)
        {
            FailLevel();
        }

        if (OnPlay)
        {
            OnPlay = false;
            Preferences.Save();
        }

        return isLost;
    }

    public static bool IsInit() => Current != null;

    public static bool IsAllCleared() => CurrentLevel == null;

    /// <summary>The player's progress opens the challenge.</summary>
    public static bool IsReached() => Current != null && HasCleared(Current.unlockLevel);

    public static bool IsAvailable() => IsReached() && !GotReward;

    /// <summary>Past its end, a finished chain keeps its badge until the reward is taken.</summary>
    public static bool IsAvailableBadge() =>
        Current != null && !GotReward && (Current.Holds(Now) || IsAllCleared()) && HasCleared(BadgeLevel);

    /// <summary>Whoever has not heard of the challenge by its end is not asked to join it any more.</summary>
    public static bool IsInvitationTiming() => IsAvailable() && !ShownPopup && Current!.Holds(Now);

    public static TimeSpan GetRemainTime() => Current?.EndDate - Now ?? TimeSpan.Zero;

    /// <summary>Takes back the whole chain, with its stars and scores.</summary>
    public static void FailLevel()
    {
        foreach (var level in Levels)
        {
            level.record.isClear = false;
            level.record.starCount = 0;
            level.record.bestScore = 0;
            level.SaveContext();
        }
    }

    /// <summary>Pays the chain's rewards, as they were shown, and closes the challenge in the same save.</summary>
    public static void Claim((string itemId, int count)[] rewards)
    {
        if (!GotReward)
        {
            GotReward = true;
            SeasonRewards.Pay(rewards, Where);
            SeasonChallengeNotification.UnRegister();
        }
    }

    static bool HasCleared(int number) => (GetLastClearedLevelIndex?.Invoke() ?? 0) + 1 >= number;

    static string GotRewardKeyOf(SeasonChallengeInfo? info) => info?.name + "_SeasonChallengeGotReward";

    static Data.Package? PackOf(SeasonChallengeInfo info, Data.Package[] packs) =>
        Array.Find(packs, pack => pack.name == info.name);

    // The game may have been closed on the reward box, and not been started again before the end.
    static SeasonChallengeInfo? FindUnpaid(SeasonChallengeInfoList infoList, Data.Package[] packs) =>
        infoList.Infos.FirstOrDefault(info => !Flag.IsSet(GotRewardKeyOf(info))
            && PackOf(info, packs) is { levels: [_, ..] levels } && Array.TrueForAll(levels, level => level.record.isClear));
}
