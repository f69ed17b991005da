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
    const float DegreesPerSecond = 240;
    const float FadeSeconds = 0.3f;

    readonly Sprite spinner = new("spinner") { Y = 0.6f, Tint = Palette.Green };
    readonly SceneObject loading = new("Loading") { Active = false };
    readonly Notice disconnected = Notice.NoConnection("The ranks");

    public void Init() => ChangeState(LeaderboardState.None);

    public void ChangeState(LeaderboardState state)
    {
        loading.Active = state == LeaderboardState.Loading;
        loading.Alpha = 0;
        disconnected.Active = state == LeaderboardState.Disconnected;
        disconnected.Arrange();
    }

    protected override void Build()
    {
        loading.Children.Add([spinner, new Label("Loading...", Lettering.Body) { Y = -0.9f }]);
        Object.Children.Add([loading, disconnected]);
    }

    protected override void Update()
    {
        if (loading.Active)
        {
            // Fading in keeps a quick answer from flashing.
            loading.Alpha = Math.Min(loading.Alpha + Time.Delta / FadeSeconds, 1);
            spinner.Rotation = (spinner.Rotation - DegreesPerSecond * Time.Delta) % 360;
        }
    }
}
