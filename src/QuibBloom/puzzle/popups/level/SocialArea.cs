using System.Globalization;

namespace QuibBloom;

/// <summary>The strip under a level popup that invites the player to sign in and keep the progress online.</summary>
public sealed class SocialArea : Sprite
{
    /// <summary>What it takes below a panel, its gap included.</summary>
    public const float Room = 1.9f;

    string levelText = "";

    public SocialArea() : base("toast")
    {
        Size = new(8.5f, 1.5f);
        Button = new TextButton("Connect", ButtonColor.Blue, 3, ButtonSize.Small) { Icon = "icon_facebook_small", X = 2.45f };
        Children.Add(
        [
            new Sprite("bdg_social") { X = -3.4f, Width = 1.15f },
            new Label("Keep your\nprogress safe", Lettering.Counter with { Size = 0.44f }) { X = -1.05f },
            Button,
        ]);
    }

    public TextButton Button { get; }

    /// <param name="bannerKind">Tells analytics which popup made the invitation.</param>
    public void Show(Data.Level level, string bannerKind, bool isWelcome = true)
    {
        levelText = (level.levelNumber + 1).ToString(CultureInfo.InvariantCulture);
        Active = isWelcome && SocialLogin.IsInviting;
        if (Active)
        {
            AnalyticsHelper.LogEvent("UX_Banner", bannerKind, levelText);
        }
    }

    public void Connect(Action? then = null) => SocialLogin.ShowDatasync(() =>
    {
        AnalyticsHelper.LogEvent("Show_Banner", SocialLogin.Outcome, levelText);
        Active = SocialLogin.IsInviting;
        then?.Invoke();
    });
}
