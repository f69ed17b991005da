namespace Tests;

/// <summary>A popup under test over an empty scene, and the results that it has given.</summary>
sealed class OpenPopup
{
    readonly HeadlessHost host;
    readonly List<object?> results = [];

    public OpenPopup(HeadlessHost host, string name, object? param = null)
    {
        this.host = host;
        Scene.ShowPopup(name, param, results.Add);
        host.Until(() => Scene.IsSettled);
    }

    public bool IsOpen => results.Count == 0;

    /// <summary>Waits for the close, and proves that it came once and left no lock behind.</summary>
    public object? Result()
    {
        host.Until(() => !IsOpen, seconds: 8);
        host.Run(1.5);
        Assert.False(ScreenLock.IsLock);
        return Assert.Single(results);
    }
}
