namespace QuibBloom;

/// <summary>One challenge's buttons along the snowy path, with a tree beside each.</summary>
public sealed class LevelSet(string challengeName) : SceneObject(challengeName)
{
    // They lie on the path of the picture "challenge-ground". A shorter pack leaves some of them out.
    // At each bend the next button stands far enough to the side for the marker's ears to pass it.
    static readonly (Vector2 Button, Vector2 Tree)[] Places =
    [
        (new(-2.3f, -7.9f), new(-3.9f, -7.4f)),
        (new(0.8f, -7.7f), new(-0.75f, -7.2f)),
        (new(3.6f, -6.4f), new(4.6f, -5.3f)),
        (new(1.75f, -3.85f), new(0.45f, -3.3f)),
        (new(-0.8f, -4), new(-2.1f, -3.2f)),
        (new(-3.6f, -2.9f), new(-4.6f, -1.9f)),
        (new(-1.8f, -0.35f), new(-0.5f, 0.15f)),
        (new(0.8f, -0.5f), new(2.15f, 0)),
        (new(3.6f, 0.6f), new(4.6f, 1.7f)),
        (new(1.75f, 2.9f), new(3.2f, 3.5f)),
    ];

    public readonly string challengeName = challengeName;
    public readonly SceneObject rewardArrivePoint = new("Goal") { Position = new(-0.6f, 2.7f) };

    readonly List<EventLevelHandler> levels = [];
    readonly List<EventTree> eventTrees = [];

    public IReadOnlyList<EventLevelHandler> Levels => levels;

    public IReadOnlyList<EventTree> Trees => eventTrees;

    public bool IsInit { get; private set; }

    public void Init(SeasonChallengeSceneHandler sceneHandler, bool lightOffCurrent)
    {
        Debugger.Assert(SeasonChallenge.CurrentPack?.name == challengeName, $"The event pack '{challengeName}' is not running.");
        foreach (var (index, level) in (SeasonChallenge.CurrentPack?.levels ?? []).Index())
        {
            var place = Places[(index + 1) * Places.Length / SeasonChallenge.LevelCount - 1];
            eventTrees.Add(Add(new EventTree { Position = place.Tree, Order = -1 - index }));
            levels.Add(Add(new EventLevelHandler { Position = place.Button }));
            levels[index].Init(index, level, sceneHandler.OnClickLevel);
        }

        Children.Add(rewardArrivePoint);
        Refresh(lightOffCurrent);
        IsInit = true;
    }

    /// <param name="lightOffCurrent">Leaves the tree of the level just cleared unlit, for the animation to light.</param>
    public void Refresh(bool lightOffCurrent)
    {
        var next = SeasonChallenge.CurrentLevelIndex;
        foreach (var (button, tree) in levels.Zip(eventTrees))
        {
            button.Refresh();
            button.ShadowOn = next < button.index;
            tree.ShadowOnImmediately(next < button.index);
            tree.LightUpImmediately(button.level.record.isClear && !(lightOffCurrent && button.index == next - 1));
        }
    }
}
