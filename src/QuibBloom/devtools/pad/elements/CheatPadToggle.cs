/*
 * Shows a captioned toggle across the pad's width and keeps its state as a number in the
 * preferences, if it has a key.
 */
namespace QorvModule.CheatPad;

public sealed class CheatPadToggle(string caption, string? key = null) : CheatPadElement(key)
{
    const float Zoom = 0.85f;

    /// <summary>
    /// The width is divided by the zoom, so the shrunken toggle still spans 8.9.
    /// </summary>
    readonly Toggle toggle = new(caption, PadView.Width / Zoom) { Zoom = Zoom };

    public bool IsOn
    {
        get => toggle.IsOn;
        set => toggle.IsOn = value;
    }

    public override bool Interactable
    {
        get => toggle.Interactable;
        set => PadView.SetInteractable(toggle, value);
    }

    /// <summary>
    /// Save writes 1 or 0, and whatever is not 0 reads as on.
    /// </summary>
    public override void Load() => IfStored(name => IsOn = Preferences.GetInt(name) != 0);

    public override void Save() => IfKeyed(name => Preferences.SetInt(name, IsOn ? 1 : 0));

    protected override void Build() => Object.Add(toggle);
}
