namespace QuibBloom;

/// <summary>A lock's face: a sheet that takes every tap and, for a longer wait, a spinner with a message.</summary>
[Template(TemplateName)]
internal sealed class LoadingIndicator : Component
{
    const string TemplateName = "IndicatorWithMessage";
    const float CurtainAlpha = 0.8f;
    const float GraceSeconds = 0.25f;
    const float FadeSeconds = 0.15f;
    const float DegreesPerSecond = 240;

    readonly Backdrop curtain = new() { Blurs = false, Dim = Color.Black.WithAlpha(CurtainAlpha), Alpha = 0 };
    readonly Sprite spinner = new("spinner") { Y = 0.7f };
    readonly Label message = new("Loading...", Lettering.OnPicture) { Y = -0.9f, MaxWidth = 9, Wraps = true };
    float waited;

    public static LoadingIndicator Create()
    {
        var indicator = new LoadingIndicator();
        World.Keep(new SceneObject(TemplateName) { Order = Layer.Lock, Components = { indicator } });
        return indicator;
    }

    /// <param name="text">Null leaves the screen as it looks.</param>
    public void Show(string? text)
    {
        Object.Active = true;
        message.Text = text ?? "";
        curtain.Active = text != null;
    }

    public void Hide()
    {
        // Whoever has been waiting may click on while what they waited for appears.
        if (curtain.Alpha > 0)
        {
            SecondClick.Expect();
        }

        Object.Active = false;
        curtain.Alpha = waited = 0;
    }

    protected override void Build()
    {
        curtain.Children.Add([spinner, message]);

        // The player sees no lock in this one, and taps on what lies beneath.
        Object.Children.Add([new Curtain { Interactable = false }, curtain]);
    }

    protected override void Update()
    {
        // A short wait passes unseen; it would only be a dark flash.
        waited = curtain.Active && !ScreenLock.HasScreenOfItsOwn ? waited + Time.UnscaledDelta : 0;
        curtain.Alpha = Math.Clamp((waited - GraceSeconds) / FadeSeconds, 0, 1);
        spinner.Rotation = (spinner.Rotation - DegreesPerSecond * Time.UnscaledDelta) % 360;
    }
}
