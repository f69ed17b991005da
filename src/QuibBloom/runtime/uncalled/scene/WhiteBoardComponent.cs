namespace QorvModule.Utility;

/// <summary>A component whose newest live instance can be asked for by its class.</summary>
public abstract class WhiteBoardComponent<T> : Component where T : WhiteBoardComponent<T>
{
    public static string Name => typeof(T).Name;

    public static T? Instance => WhiteBoard.Instance.Read<T>(Name);

    protected override void Awake() => WhiteBoard.Instance.Write(Name, Object);

    protected override void OnDestroy()
    {
        if (WhiteBoard.Instance.Read(Name) == Object)
        {
            WhiteBoard.Instance.Erase(Name);
        }
    }
}
