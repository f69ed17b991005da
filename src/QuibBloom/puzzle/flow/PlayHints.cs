namespace QuibBloom;

/// <summary>Starts a level's hint or its booster tutorial, and finds what they point at.</summary>
internal sealed class PlayHints(PlayRun run, PuzzleCtrl ctrl, BoosterCtrl boosters)
{
    public void Show()
    {
        if (run.IsEvent || run.IsSolver || run.IsEdit)
        {
            return;
        }

        var tutorial = ItemTutorial.Instance;
        if (tutorial.IsTime(run.Number, out var itemId) && Booster.WithId(itemId) is { } booster)
        {
            boosters.MakeEndless(booster);
            tutorial.OnChangeStage += FollowStage;
            tutorial.Show(booster.Id, ctrl.Object, ctrl.Stage.Boosters[booster], ctrl);
        }
        else if (TutorialInfo.GetTutorial(run.Number) is { } hint)
        {
            TutorialPopupHandler.Show(new(hint, ctrl.Object, TargetOf(hint), ActionOf(hint)), via: Scene.QueuePopup);
        }
    }

    /// <summary>A clear during a booster's tutorial earns a present on the map.</summary>
    public void Reward()
    {
        var tutorial = ItemTutorial.Instance;
        if (tutorial.OnGoing && !run.IsEdit && !tutorial.HasGot(tutorial.ItemId))
        {
            tutorial.TriggerGetReward(tutorial.ItemId);
        }
    }

    public void Stop()
    {
        ItemTutorial.Instance.OnChangeStage -= FollowStage;
        ItemTutorial.Instance.Stop();
    }

    static SceneObject Mark(SceneObject parent, Vector2 position) =>
        parent.Add(new SceneObject("HintTarget") { Position = position });

    void FollowStage(string itemId, ItemTutorial.Stage stage) =>
        boosters.Force(stage == ItemTutorial.Stage.FORCED_FIRST_USE ? Booster.WithId(itemId) : null);

    // "Tap here" and "Tap the box" mean it: a tap that only closed the hint would teach that tapping does nothing.
    Action<Vector2>? ActionOf(TutorialInfo.Tutorial hint) => hint switch
    {
        { num: 1 } or { arrowType: TutorialInfo.Target.LeftWall } => ctrl.ShootTowards,
        { arrowType: TutorialInfo.Target.Box } => _ => ctrl.Swap(),
        _ => null,
    };

    SceneObject TargetOf(TutorialInfo.Tutorial hint)
    {
        var stage = ctrl.Stage;
        return hint.arrowType switch
        {
            TutorialInfo.Target.Bubble => Mark(stage.Board, Board.Center(hint.point)),
            TutorialInfo.Target.Mission => stage.Hud.Mission,
            TutorialInfo.Target.Box => stage.Shooter.Nest,
            TutorialInfo.Target.LeftWall => stage.Board.Add(new HintBounce(run.Round)),
            var id => Booster.WithId(id) is { } booster ? stage.Boosters[booster] : stage,
        };
    }
}
