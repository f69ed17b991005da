/*
 * Collects the counts of the running play from the events of its scene and puzzle, and adds some
 * of them to the session's totals. InitPlayStats starts the listening, OnStartLevel clears the
 * counts of a single play, and OnGameOver stores the result. SendPlayInfoLog reads all this, so it
 * has to come after the game is over and before DisposePlayStats.
 */
namespace QuibBloom;

// Listens to the play scene.
public sealed partial class Statistic
{
    const int MovesOfPack = 10;

    readonly PlayStats playStats = new();
    /// <summary>
    /// True only between InitPlayStats and DisposePlayStats; SendPlayInfoLog does nothing while it
    /// is false.
    /// </summary>
    bool isInitPlayStats;

    public PlayStats GetPlayStats() => playStats;

    public void InitPlayStats(PlaySceneHandler playScene, PuzzleCtrl puzzleCtrl)
    {
        // The scene may be the one of the last play or a new one; either way it is heard once.
        DisposePlayStats(playScene, puzzleCtrl);
        // Set after DisposePlayStats, which clears it.
        isInitPlayStats = true;
        playScene.onStartLevel += OnStartLevel;
        playScene.onGameOver += OnGameOver;
        playScene.onBuyMove10 += OnBuyMove10;
        playScene.onContinue += OnContinue;
        playScene.onGetMoveCount += OnGetMoveCount;
        puzzleCtrl.onShoot += OnShoot;
        puzzleCtrl.onCombo += OnCombo;
        puzzleCtrl.onStopCombo += OnStopCombo;
        puzzleCtrl.onGetComboItem += onGetComboItem;
    }

    public void DisposePlayStats(PlaySceneHandler playScene, PuzzleCtrl puzzleCtrl)
    {
        // Removing a handler that was never added does nothing, so this may run before any
        // InitPlayStats.
        isInitPlayStats = false;
        playScene.onStartLevel -= OnStartLevel;
        playScene.onGameOver -= OnGameOver;
        playScene.onBuyMove10 -= OnBuyMove10;
        playScene.onContinue -= OnContinue;
        playScene.onGetMoveCount -= OnGetMoveCount;
        puzzleCtrl.onShoot -= OnShoot;
        puzzleCtrl.onCombo -= OnCombo;
        puzzleCtrl.onStopCombo -= OnStopCombo;
        puzzleCtrl.onGetComboItem -= onGetComboItem;
    }

    void OnStartLevel(Data.Level level)
    {
        // clearInfo is not reset: it holds the previous result until OnGameOver replaces it.
        playStats.level = level;
        playStats.package = LevelTool.GetPack(level);
        playStats.playInfo = new();
        playStats.itemInfos = NewItemInfos();
    }

    void OnGameOver(PlayStats.ClearInfo clearInfo)
    {
        playStats.clearInfo = clearInfo;
        sessionStats.clearedLevelCountInSession++;
        sessionStats.starCountInSession += clearInfo.starCount;
    }

    void OnBuyMove10()
    {
        ApplyItem(PurchasableItem.MOVE_10, 1, ItemStatus.BUY);
        // Bought moves also count as moves received, so getMoveCount grows by ten.
        OnGetMoveCount(MovesOfPack);
    }

    void OnContinue(bool isReward)
    {
        if (isReward)
        {
            playStats.currentRewardContinueCount++;
            sessionStats.rewardContinueCount++;
        }
        else
        {
            playStats.currentContinueCount++;
        }
    }

    void OnGetMoveCount(int count) => playStats.playInfo.getMoveCount += count;

    void OnShoot() => playStats.playInfo.useMoveCount++;

    void OnCombo()
    {
        var info = playStats.playInfo;
        playStats.currentCombo++;
        info.maxComboCount = Math.Max(info.maxComboCount, playStats.currentCombo);
        // A combo adds to a slot at each length it passes: one that stops at 3 leaves one count in
        // slots 1, 2 and 3. Length 6 falls into slot 0, and length 7 into slot 1 again.
        info.comboCount[playStats.currentCombo % info.comboCount.Length]++;
    }

    void OnStopCombo() => playStats.currentCombo = 0;

    /// <summary>
    /// A name that leads to no entry in itemInfos is ignored.
    /// </summary>
    void onGetComboItem(string name) => playStats.itemInfos.GetValueOrDefault(ItemNamed(name))?.Add(1, ItemStatus.GET_BY_COMBO);
}
