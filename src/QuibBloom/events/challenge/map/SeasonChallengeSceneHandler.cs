/*
 * Turns the result of the last level into what the map shows, and leads on to the next level or
 * back to the world. OnEnterScene has Arrange build or refresh the LevelSet, then picks at most
 * one animation or the reward. Taps on a button and finished animations meet in OnClickLevel,
 * which goes through the popups to the play scene. A LevelSet can outlast a visit, so Arrange also
 * resets what an interrupted animation left behind.
 */
namespace QuibBloom;

/// <summary>The challenge's own map: a path through a dark wood, whose trees light up as its levels are cleared.</summary>
[Template(SceneName)]
public sealed partial class SeasonChallengeSceneHandler : Component, IGameScene
{
    public const string SceneName = "SeasonChallengeScene";

    LevelSet set = null!;

    /// <summary>How the level that the player comes from ended. All is booked by then; the map shows it.</summary>
    public enum ClearState
    {
        None,
        Clear,
        Next,
        Fail,
    }

    public bool EnableTouch
    {
        get => !fullScreenCurtain.Active;
        set => fullScreenCurtain.Active = !value;
    }

    public void OnEnterScene(object param)
    {
        Debugger.Assert(param is Param, $"{SceneName} needs its parameter.");
        if (SeasonChallenge.Current is not { } challenge)
        {
            Debugger.Error($"{SceneName} was entered while no challenge runs.");
            OnClickBack();
            return;
        }

        var state = (param as Param)?.state ?? ClearState.None;
        // The index test covers both Clear and Next: with no level cleared, CoClear would look for
        // a button at index -1.
        var isWon = state is ClearState.Clear or ClearState.Next && SeasonChallenge.CurrentLevelIndex > 0;
        Director.bgmName = "bg_play_christmas";
        Director.BGMSetting();
        Arrange(challenge, state, lightOffCurrent: isWon);
        // The order counts: an introduction not yet seen comes before even a win, and a reward
        // left unclaimed is offered again on a plain visit.
        if (!SeasonChallenge.ShownTutorial)
        {
            StartTutorial();
        }
        else if (isWon)
        {
            ShowClear(goesOn: state == ClearState.Next);
        }
        else if (state == ClearState.Fail)
        {
            ShowFail();
        }
        else if (SeasonChallenge.IsAllCleared() && !SeasonChallenge.GotReward)
        {
            ShowReward();
        }
    }

    public void OnLeaveScene()
    {
        // A routine left running could open a popup after the player has gone to another scene.
        StopAllRoutines();
        quib.KillTweens();
        Director.bgmName = Director.MainTheme;
        Director.BGMSetting();
    }

    public void OnAfterSync() => RefreshTopUi();

    public void OnClickLevel(Data.Level level) => ReadyPopupHandler.Show(level, result =>
    {
        // Checked before the result, so even PLAY is dropped here.
        if (!SeasonChallenge.IsReached() && !Scene.IsSceneChanging)
        {
            // A sign-in over the popup has brought the progress of a player who is not that far.
            OnClickBack();
            return;
        }

        if (result is not ReadyPopupHandler.Result.PLAY)
        {
            return;
        }

        // With no heart left and no infinite hearts, the level starts only if the heart popup ends
        // in BUY.
        if (HeartSystem.IsInfiniteOn || HeartSystem.CurrentCount > 0)
        {
            Play(level);
            return;
        }

        HeartPopupHandler.Show(answer =>
        {
            RefreshTopUi();
            if (answer is HeartPopupHandler.Result.BUY)
            {
                Play(level);
            }
        });
    });

    public void OnClickBack() => Scene.ChangeTo(WorldSceneHandler.SceneName, new WorldSceneHandler.Param());

    public void OnClickHeartInfo() => HeartPopupHandler.Show(_ => RefreshTopUi());

    public void OnClickCoinInfo() => StorePopupHandler.Show(_ => RefreshTopUi());

    public void OnClickHeartPost() => HeartPostPopupHandler.Show(RefreshTopUi);

    static void Play(Data.Level level) =>
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(level));

    void ShowReward()
    {
        scenery.ShowBabies(areSaved: true);
        // Read once, so the box shows the same rewards that Claim receives. Current must not be
        // null here.
        var rewards = SeasonChallenge.Current!.Rewards;
        var box = new MultipleRewardBoxPopupHandler.Param { rewards = rewards, getReward = () => SeasonChallenge.Claim(rewards) };
        MultipleRewardBoxPopupHandler.Show(box, () =>
        {
            RefreshTopUi();
            // Closing the box leads to the congratulation, and closing that leads back to the
            // world.
            ChristmasChallengeCompletePopupHandler.Show(OnClickBack, via: PlayExits.Ask);
        }, via: PlayExits.Ask);
    }

    public sealed class Param
    {
        /// <summary>
        /// Stays None in a fresh Param, which stands for a visit with no result to play.
        /// </summary>
        public ClearState state;
    }
}
