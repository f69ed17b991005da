namespace QorvPlatform;

public sealed partial class PlatformContext
{
    /// <summary>The revision and the time scale for the top left corner. The game never shows it; a developer may.</summary>
    public SceneObject CreateDevelopmentOverlay()
    {
        var style = new TextStyle(0.4f, Color.White) { Outline = 0.1f };
        var build = new Label("", style) { Align = TextAlign.Left, Rich = false, Position = new(0.2f, -0.4f) };
        var speed = new Label("", style) { Align = TextAlign.Left, Position = new(0.2f, -0.9f) };
        Refresh();
        return new Anchor(-1, 1) { Children = { build, speed }, Components = { new Ticker(Refresh) } };

        void Refresh()
        {
            build.Active = speed.Active = !hidePlatformContextMenu;
            build.Text = $"개발중 : R{revision} SR{sharedRevision}";
            speed.Text = FormattableString.Invariant($"TimeScale : {Time.Scale:F1}");
        }
    }
}
