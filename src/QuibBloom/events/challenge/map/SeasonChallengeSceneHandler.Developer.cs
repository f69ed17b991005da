/*
 * Puts the challenge into a chosen state and plays the matching animation without a level being
 * played. Handlers that change the progress do so first and only then start a routine or enter the
 * scene again, because those read the progress. Arrange shows or hides the row of buttons.
 */
namespace QuibBloom;

// Short cuts through the chain. Their buttons show only under the developer's flag, and nothing else calls them.
public sealed partial class SeasonChallengeSceneHandler
{
    SceneObject developerButtons => field ??= BuildDeveloperButtons();

    void OnClickInit()
    {
        SeasonChallenge.GotReward = false;
        SeasonChallenge.FailLevel();
        OnEnterScene(new Param());
    }

    void OnClickClear()
    {
        // CoClear takes the level before CurrentLevelIndex for the one just won, so the record is
        // set before it starts. With no current level, nothing happens.
        if (SeasonChallenge.CurrentLevel is { } level)
        {
            level.record.isClear = true;
            ShowClear(goesOn: false);
        }
    }

    void OnClickFail()
    {
        SeasonChallenge.FailLevel();
        // This goes by the trees still lit on the map, not by the records.
        ShowFail();
    }

    void OnClickTutorial()
    {
        SeasonChallenge.FailLevel();
        StartTutorial();
    }

    void OnClickAllClear()
    {
        Array.ForEach(SeasonChallenge.CurrentPack!.levels, level => level.record.isClear = true);
        // Arrange lights the earlier trees at once, so CoClear has only the last one left to
        // light.
        OnEnterScene(new Param { state = ClearState.Clear });
    }

    void OnClickOpenBox()
    {
        (string, int)[] rewards = [(ItemId.Coin, 50), (ItemId.SuperGuide, 1), (ItemId.Rainbow, 1)];
        var box = new MultipleRewardBoxPopupHandler.Param
        {
            rewards = rewards,
            getReward = () => SeasonRewards.Pay(rewards, SeasonPassStep.NormalSource),
        };
        MultipleRewardBoxPopupHandler.Show(box, RefreshTopUi);
    }

    Anchor BuildDeveloperButtons()
    {
        (string Caption, Action Handler)[] shortCuts =
        [
            ("Init", OnClickInit), ("Clear", OnClickClear), ("Fail", OnClickFail),
            ("Intro", OnClickTutorial), ("All", OnClickAllClear), ("Box", OnClickOpenBox),
        ];
        var row = new Stack(Axis.Horizontal, 0.08f) { Y = 0.5f };
        foreach (var (caption, handler) in shortCuts)
        {
            row.Add(new TextButton(caption, ButtonColor.Grey, 1.7f, ButtonSize.Small) { Clicked = handler });
        }

        return new Anchor(0, -1) { Children = { row } };
    }
}
