namespace QuibBloom;

/// <summary>Toggles of which at most one is on. They join by <see cref="Toggle.Group"/> and count from 0.</summary>
public sealed class ToggleGroup
{
    readonly List<Toggle> toggles = [];

    /// <summary>Lets a tap switch off the one that is on.</summary>
    public bool AllowsNone { get; init; }

    public Action<int>? Changed { get; set; }

    public Toggle? Current => toggles.Find(toggle => toggle.IsOn);

    /// <summary>-1 for none.</summary>
    public int Selected
    {
        get => toggles.FindIndex(toggle => toggle.IsOn);
        set
        {
            SwitchOffAllBut(null);
            toggles.ElementAtOrDefault(value)?.IsOn = true;
        }
    }

    internal void Join(Toggle toggle)
    {
        toggles.RemoveAll(old => old.IsDestroyed || old == toggle);
        toggles.Add(toggle);
        if (toggle.IsOn)
        {
            SwitchOffAllBut(toggle);
        }
    }

    internal void SwitchOffAllBut(Toggle? kept)
    {
        foreach (var toggle in toggles.Where(toggle => toggle != kept && toggle.IsOn))
        {
            toggle.IsOn = false;
        }
    }
}
