/*
 * Leads the player through one booster's tutorial in stages and keeps in the preferences what has
 * been shown and rewarded. Show enters the first stage and queues two hints; closing each one
 * enters the next stage, and the first move reported during the forced use enters the last. Enter
 * announces each change through OnChangeStage. Stop detaches from the move counter and voids the
 * callbacks of hints still queued. The reward methods do not depend on the stages.
 */
using static QuibBloom.TutorialInfo;

namespace QuibBloom;

/// <summary>Introduces a booster: two hints, one forced use, and a reward that waits for the world map.</summary>
public sealed class ItemTutorial : Singleton<ItemTutorial>
{
    const string HasDoneKey = "ItemTutorialDone";
    const string GotKey = "ItemTutorialGot";
    const string TriggerRewardKey = "ItemTutorialRewardTriggered";
    const int IntroductionNum = -1;
    const int GuideNum = 14;

    IMoveCounter? puzzleCtrl;
    /// <summary>
    /// Numbers the runs. A queued hint remembers the value it was queued under, and Stop raises it,
    /// so an older hint no longer matches.
    /// </summary>
    int run;

    public enum Stage
    {
        INTRODUCE_POPUP,
        GUIDE_POPUP,
        FORCED_FIRST_USE,
        TUTORIAL_END,
    }

    public event Action<string, Stage>? OnChangeStage;

    public Stage CurrentStage { get; private set; }
    public string ItemId { get; private set; } = "";

    /// <summary>From <see cref="Show"/> to <see cref="Stop"/>, also after the last stage.</summary>
    public bool OnGoing { get; private set; }

    public bool HasDone(string itemId) => Preferences.GetInt($"{HasDoneKey}_{itemId}") == 1;

    /// <param name="levelNumber">As the player sees it, from 1.</param>
    /// <param name="itemId">The booster that this level introduces.</param>
    public bool IsTime(int levelNumber, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out string? itemId)
    {
        // SingleOrDefault throws if two rows share a level, which is why the table's check reports
        // the second such row as a fault.
        itemId = ItemTutorialInfoList.Instance.list.SingleOrDefault(row => row.levelNumber == levelNumber)?.itemId;
        return itemId != null;
    }

    public void Show(string itemId, SceneObject camera, SceneObject target, IMoveCounter puzzleCtrl)
    {
        Debugger.Assert(!OnGoing, "A booster tutorial is running already.");
        // Has to precede the lines below: it clears ItemId and OnGoing and raises run, which would
        // void hints queued before it.
        Stop();
        ItemId = itemId;
        OnGoing = true;
        Enter(Stage.INTRODUCE_POPUP);
        QueueHint(Stage.INTRODUCE_POPUP, then: Stage.GUIDE_POPUP);
        QueueHint(Stage.GUIDE_POPUP, then: Stage.FORCED_FIRST_USE);
        this.puzzleCtrl = puzzleCtrl;
        puzzleCtrl.OnRemainCount += OnRemainCount;
        // Stored at the start, so HasDone is true even for a tutorial that is stopped halfway.
        Preferences.SetInt($"{HasDoneKey}_{itemId}", 1);
        Preferences.Save();

        void QueueHint(Stage stage, Stage then)
        {
            var queuedIn = run;
            TutorialPopupHandler.Show(new(Get(itemId, stage)!, camera, target), () =>
            {
                // A hint that closes after its tutorial was stopped, or with its scene, must not select a booster.
                if (queuedIn == run && !Scene.IsSceneChanging)
                {
                    Enter(then);
                }
            }, via: Scene.QueuePopup);
        }
    }

    public void Stop()
    {
        // Does nothing when no counter is attached, so Stop may be called at any time, as Show
        // does before its first run.
        puzzleCtrl?.OnRemainCount -= OnRemainCount;
        OnGoing = false;
        ItemId = "";
        puzzleCtrl = null;
        run++;
    }

    public void OnRemainCount(int count)
    {
        // The count itself does not matter. Moves made during the hints are ignored, and so are
        // those after the first forced use, since the stage has moved on.
        if (CurrentStage == Stage.FORCED_FIRST_USE)
        {
            Enter(Stage.TUTORIAL_END);
        }
    }

    /// <summary>
    /// Only the two popup stages have a hint; any other stage, or an item without a row, asserts
    /// and gives null.
    /// </summary>
    public Tutorial? Get(string itemId, Stage stage)
    {
        var row = ItemTutorialInfoList.Instance[itemId];
        if (row == null || stage is not (Stage.INTRODUCE_POPUP or Stage.GUIDE_POPUP))
        {
            Debugger.Assert(false, "Invalid tutorial!");
            return null;
        }

        // The introduction shows just the booster's name. The guide shows its picture and message,
        // in which a typed backslash and n become a line break.
        return stage == Stage.INTRODUCE_POPUP
            ? new(IntroductionNum, Layout.Middle, row.displayName, "", "", row.arrowType, ArrowDirection.Down,
                isFinger: false, isDirection: false, Point.Empty, isMask: true, maskSize: 1, isShowBg: true)
            : Pictured(GuideNum, row.spriteName, row.message.Replace("\\n", "\n")) with
            {
                title = "New item!",
                arrowType = row.arrowType,
            };
    }

    public bool HasGot(string item) => Preferences.GetInt($"{GotKey}_{item}") == 1;

    public void SetGot(string item)
    {
        Preferences.SetInt($"{GotKey}_{item}", 1);
        Preferences.Save();
    }

    public void TriggerGetReward(string item)
    {
        if (!HasGot(item))
        {
            // One key serves all boosters, so a later item replaces one that is still waiting.
            Preferences.SetString(TriggerRewardKey, item);
            Preferences.Save();
        }
    }

    public bool HasTriggeredReward(out string itemId)
    {
        itemId = Preferences.GetString(TriggerRewardKey);
        return itemId != "";
    }

    public void ResetTriggered() => Preferences.DeleteKey(TriggerRewardKey);

    void Enter(Stage stage)
    {
        // Set before the event, so listeners that read CurrentStage see the new stage.
        CurrentStage = stage;
        OnChangeStage?.Invoke(ItemId, stage);
    }
}
