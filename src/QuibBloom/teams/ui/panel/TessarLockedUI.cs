namespace QorvPlatform.Tessar.Ui;

/// <summary>Tells a player who has not come far enough what teams are good for, and when they open.</summary>
public sealed class TessarLockedUI : Component
{
    readonly Label unLockText = new("", Lettering.Counter with { Size = 0.6f }) { MaxWidth = 7.6f };

    protected override void Build()
    {
        var notice = Object.Add(
            new Notice("bdg_team", "Better together", "Join a team to chat,\nask for lives and help your friends."));
        notice.Picture.Add(new Sprite("lock") { Height = 1.4f, Position = new(1.3f, -1) });
        notice.Add(new Sprite("pill") { Size = new(8.4f, 1.2f), Children = { unLockText } });
    }

    protected override void OnEnable() => unLockText.Text = TeamKit.Teams.GetUnlockText();
}
