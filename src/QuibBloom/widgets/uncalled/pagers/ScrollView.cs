namespace Zintra;

/// <summary>
/// Pages that may lie along any line: a drag on its object pulls <see cref="itemRoot"/> towards a neighbour, and it settles
/// on one. Its namespace keeps it apart from the engine's scroll view, which is the one for lists.
/// </summary>
public sealed partial class ScrollView(SceneObject itemRoot) : Component
{
    public readonly SceneObject itemRoot = itemRoot;
    public readonly List<SceneObject> items = [];

    /// <summary>Lowers the resting place by two units.</summary>
    public bool haveExpendSlot;

    public float bounceBackSpeed = 1;

    /// <summary>Hears the three messages, each with this object as its argument.</summary>
    public SceneObject? targetObject;

    public string messageScrollBegin = "";
    public string messageScroll = "";
    public string messageScrollEnd = "";
    public Action<ScrollView>? onScrollBegin;
    public Action<ScrollView>? onScroll;
    public Action<ScrollView>? onScrollEnd;
    public int currentIndex;

    int targetIndex;
    Vector2 initPosition;
    (Tween Tween, Vector2 Goal)? settling;

    public int GetScrollIndex() => currentIndex;

    public void SetScrollIndex(int index, float time)
    {
        FinishSettling();
        index = Math.Min(index, items.Count - 1);
        if (index != currentIndex)
        {
            Report(messageScroll, onScroll);
        }

        currentIndex = targetIndex = index;
        if (index < 0)
        {
            return;
        }

        var rest = initPosition + itemRoot.WorldPosition - items[index].WorldPosition;
        rest.Y -= haveExpendSlot ? 2 : 0;
        rest.Y += (rest.Y > 10 || index >= 1) && rest.X >= 0 ? 1 : 0;
        if (time > 0)
        {
            var move = itemRoot.MoveTo(rest, time).Ease(Ease.InOutCubic).Then(() => Report(messageScrollEnd, onScrollEnd));
            settling = (move, rest);
            return;
        }

        itemRoot.Position = rest;
        Report(messageScrollEnd, onScrollEnd);
    }

    protected override void Awake()
    {
        WarnUnless(itemRoot.Parent == Object, "Item Root's Parent must be ScrollView!!!");
        WarnUnless(itemRoot.Scale == Vector2.One, "Item Root's LocalScale must be Vector3.one!!!");
        items.ForEach(item => WarnUnless(item.Parent == itemRoot, "Scroll Items Root's Parent must be ItemRoot!!!"));
        initPosition = itemRoot.Position;
    }

    protected override void Start() => SetScrollIndex(currentIndex, 0);

    static void WarnUnless(bool holds, string warning)
    {
        if (!holds)
        {
            EngineLog.Warning(warning);
        }
    }

    void FinishSettling()
    {
        if (settling is ({ IsDone: false } tween, var rest))
        {
            tween.Kill();
            itemRoot.Position = rest;
        }
    }

    void Report(string message, Action<ScrollView>? callback)
    {
        if (message != "")
        {
            targetObject?.Send(message, Object);
        }

        callback?.Invoke(this);
    }
}
