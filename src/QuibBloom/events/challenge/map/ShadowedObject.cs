namespace QuibBloom;

/// <summary>A piece of the challenge's map that lies in the dark until the player has come near.</summary>
public class ShadowedObject : SceneObject
{
    const float FadeSeconds = 0.2f;

    /// <summary>Bluish, as all shade in this game is.</summary>
    public Color Dark = new(0.4f, 0.44f, 0.64f);

    bool isDark;

    public ShadowedObject() => Children.Add(Dimmed);

    public event Action? OnShadowActive;
    public event Action? OnShadowInactive;

    /// <summary>Holds the sprites and texts that darken together. Lights, and whoever stands here, go beside it.</summary>
    public SceneObject Dimmed { get; } = new("Dimmed");

    /// <summary>Fades and raises its event even when nothing changes.</summary>
    public bool ShadowOn
    {
        get => isDark;
        set
        {
            Dimmed.KillTweens();
            Dimmed.TintTo(value ? Dark : Color.White, FadeSeconds);
            Store(value);
        }
    }

    public void ShadowOnImmediately(bool on)
    {
        if (on != isDark)
        {
            Dimmed.KillTweens();
            Dimmed.Tint = on ? Dark : Color.White;
            Store(on);
        }
    }

    void Store(bool on)
    {
        isDark = on;
        (on ? OnShadowActive : OnShadowInactive)?.Invoke();
    }
}
