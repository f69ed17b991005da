/*
 * Gives the pad's controls one way to be locked, loaded and saved. Awake calls Load, while Save
 * waits for the owner to call it; derived controls build both from IfStored and IfKeyed, which
 * skip a null or empty key.
 */
namespace QorvModule.CheatPad;

/// <summary>A control of the pad that remembers its value on the device, if it has a key.</summary>
public abstract class CheatPadElement(string? key = null) : Component
{
    public string? Key { get; set; } = key;

    public abstract bool Interactable { get; set; }

    public virtual void Load()
    {
    }

    public virtual void Save()
    {
    }

    protected override void Awake() => Load();

    /// <summary>
    /// With nothing stored under the key, load is not called and the control keeps the value it was
    /// built with.
    /// </summary>
    protected void IfStored(Action<string> load)
    {
        if (Key is { Length: > 0 } name && Preferences.HasKey(name))
        {
            load(name);
        }
    }

    protected void IfKeyed(Action<string> save)
    {
        if (Key is { Length: > 0 } name)
        {
            save(name);
        }
    }
}

/// <summary>
/// Has no key and takes no input, so it reports itself as not interactable and ignores attempts to
/// change that.
/// </summary>
public sealed class CheatPadLabel(string text = "") : CheatPadElement
{
    public Label Label { get; } = new(text, Lettering.Heading with { Size = 0.46f }) { Rich = false, MaxWidth = PadView.Width };

    public override bool Interactable
    {
        get => false;
        set { }
    }

    protected override void Build() => Object.Add(new Space(PadView.Width, 0.6f)).Add(Label);
}
