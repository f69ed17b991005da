namespace Tests;

/// <summary>A noon in each of the dated events. The clock's own first day lies in none of them.</summary>
static class Seasons
{
    /// <summary>The Christmas pass and the challenge.</summary>
    public static readonly DateTimeOffset Winter = Noon(2026, 12, 29);

    /// <summary>A week after the challenge's end.</summary>
    public static readonly DateTimeOffset AfterWinter = Noon(2027, 2, 7);

    public static readonly DateTimeOffset Harvest = Noon(2027, 10, 6);
    public static readonly DateTimeOffset BlackFridaySale = Noon(2020, 11, 25);
    public static readonly DateTimeOffset ChristmasSale = Noon(2020, 12, 23);

    /// <summary>Starts on that day, and sends away whatever greets the player on the map.</summary>
    public static void StartInSeason(this HeadlessHost host, DateTimeOffset day, int nextLevel)
    {
        host.Clock.Now = day;
        host.StartAt(nextLevel);
        do
        {
            Scene.CloseAllPopups();
            host.Run(0.5);
        }
        while (Scene.currentPopup != null);
    }

    /// <summary>Writes the save before the game starts.</summary>
    public static void SaveWinterProgress(int passSteps, int challengeLevels)
    {
        for (var step = 0; step < passSteps; step++)
        {
            Preferences.SetInt($"SeasonPassMissionCount_2026_Christmas_{step}", int.MaxValue);
        }

        ClearChallenge(challengeLevels);
    }

    public static void ClearChallenge(int levels)
    {
        foreach (var level in DataContainer<Data.Root>.Data.eventPacks[0].levels.Take(levels))
        {
            level.record.isClear = true;
            level.record.starCount = 1 + level.num % LevelTool.MaxStars;
            level.SaveContext();
        }
    }

    public static void EnterChallenge(this HeadlessHost host, SeasonChallengeSceneHandler.ClearState state = default)
    {
        Scene.ChangeTo(SeasonChallengeSceneHandler.SceneName, new SeasonChallengeSceneHandler.Param { state = state });
        host.Until(() => !Scene.IsSceneChanging);
    }

    static DateTimeOffset Noon(int year, int month, int day) => new(year, month, day, 12, 0, 0, TimeSpan.Zero);
}
