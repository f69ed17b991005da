namespace QuibBloom;

/// <summary>A golden lock that rattles and springs open, or snaps shut.</summary>
sealed class Padlock : SceneObject
{
    public const float RattleSeconds = 0.45f;

    const float OpenDegrees = -32;

    // The shackle's longer leg, on the canvas that both pictures share.
    static readonly Vector2 Hinge = new(174 / 256f, 1 - 120 / 256f);

    readonly Sprite shackle;

    public Padlock(float width)
    {
        shackle = Add(new Sprite("padlock-shackle") { Width = width, Pivot = Hinge });
        shackle.Position = (Hinge - new Vector2(0.5f)) * width;
        Add(new Sprite("padlock-body") { Width = width });
    }

    public void Shut()
    {
        this.KillTweens();
        shackle.KillTweens();
        Rotation = shackle.Rotation = 0;
    }

    /// <summary>The shackle flies up after <see cref="RattleSeconds"/>.</summary>
    public void Open()
    {
        Rattle();
        shackle.RotateTo(OpenDegrees, 0.3f).Ease(Ease.OutBack).Delay(RattleSeconds);
    }

    public void Rattle() => this.PunchRotation(12, RattleSeconds, 5);
}
