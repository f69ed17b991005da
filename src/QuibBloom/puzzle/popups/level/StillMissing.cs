namespace QuibBloom;

/// <summary>What a lost board still held of its mission: the one carrot of eight is the best reason to play on.</summary>
public sealed class StillMissing : SceneObject
{
    const int Few = 3;

    readonly Label count = new("", Lettering.Outlined(1.35f, Palette.Wine)) { MaxWidth = 1.9f };
    readonly Sprite icon = new() { Width = 1.45f };
    public StillMissing()
    {
        Children.Add([new Stack(Axis.Horizontal, 0.12f) { Y = 0.12f, Children = { count, icon } }, Caption]);
        icon.Components.Add(new HeartBeatLoop());
    }

    public Label Caption { get; } = new("", Lettering.Body with { Size = 0.5f }) { Y = -0.95f, MaxWidth = 3.6f };

    /// <param name="ctrl">Null outside the play scene, where nothing is missing.</param>
    /// <returns>Whether there is something to count. The wolf is one and needs no number.</returns>
    public bool Show(PuzzleCtrl? ctrl)
    {
        var round = ctrl is { Level: not null } ? ctrl.Round : null;
        Active = round is { MissionLeft: > 0, Mission: not Mission.KillWolf };
        if (Active)
        {
            count.Text = round!.MissionLeft.Grouped();
            icon.Image = MissionCounter.IconOf(round.Mission);
            Caption.Text = round.MissionLeft switch
            {
                1 => "Just one more!",
                <= Few and var left when left * 2 < round.MissionTotal => "Nearly there!",
                _ => "to go",
            };
            this.ScaleTo(1, 0.35f).From(Vector2.Zero).Ease(Ease.OutBack).Delay(0.35f);
        }

        return Active;
    }
}
