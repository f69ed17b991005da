/*
 * Draws a chain in two mirrored halves with a padlock in the middle. Set puts them at rest at
 * once, while Unlock and Lock play the change. IsLocked flips when either animation starts, so
 * callers read the new state before the picture has caught up. Lock begins with Set, which also
 * drops chain tweens left over from an earlier Unlock.
 */
namespace QuibBloom;

/// <summary>The chain across the ladder, between the steps that are full and those to come.</summary>
sealed class LockBar : SceneObject
{
    const float Reach = 4.9f;
    const float ChainSeconds = 0.35f;

    readonly Sprite[] chains = [Chain(-1), Chain(1)];
    readonly Padlock padlock = new(1.35f) { Y = 0.15f };

    public LockBar() => Children.Add([.. chains, padlock]);

    public bool IsLocked { get; private set; }

    public void Set(bool locked)
    {
        IsLocked = Active = locked;
        padlock.Shut();
        padlock.Zoom = 1;
        foreach (var chain in chains)
        {
            chain.KillTweens();
            chain.X = 0;
        }
    }

    public void Unlock()
    {
        // The chains part and the padlock shrinks 0.2 seconds after the rattle ends. Active stays
        // true, or the bar would vanish before this plays.
        const float opensAt = Padlock.RattleSeconds + 0.2f;
        IsLocked = false;
        padlock.Open();
        padlock.ScaleTo(0, ChainSeconds).Ease(Ease.InBack).Delay(opensAt);
        // Scale.X is -1 or 1, so the halves end at -4.9 and 4.9.
        Array.ForEach(chains, chain => chain.MoveXTo(chain.Scale.X * Reach, ChainSeconds).Ease(Ease.InQuad).Delay(opensAt));
    }

    public void Lock()
    {
        Set(locked: true);
        foreach (var chain in chains)
        {
            chain.X = chain.Scale.X * Reach;
            chain.MoveXTo(0, ChainSeconds);
        }

        padlock.Zoom = 0;
        padlock.ScaleTo(1, ChainSeconds).Ease(Ease.OutBack).Delay(ChainSeconds).Then(padlock.Rattle);
    }

    static Sprite Chain(int side) => new("pass-chain") { Pivot = new(0, 0.5f), Scale = new(side, 1) };
}
