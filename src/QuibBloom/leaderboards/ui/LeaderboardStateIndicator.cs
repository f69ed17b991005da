using QorvPlatform.Tessar.Ui;

namespace QorvPlatform.Strevik.Template;

public enum LeaderboardState
{
    None,
    Loading,
    Connected,
    Disconnected,
}

/// <summary>What stands in the list's place while it is on its way, and when it has not come.</summary>
public sealed class LeaderboardStateIndicator : Component
{
    readonly Waiting loading = new();
    readonly Notice disconnected = Notice.NoConnection("The ranks");

    public void Init() => ChangeState(LeaderboardState.None);

    public void ChangeState(LeaderboardState state)
    {
        loading.Show(state == LeaderboardState.Loading);
        disconnected.Active = state == LeaderboardState.Disconnected;
        disconnected.Arrange();
    }

    protected override void Build() => Object.Children.Add([loading, disconnected]);
}
