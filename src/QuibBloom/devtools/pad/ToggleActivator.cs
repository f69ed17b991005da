namespace QorvModule.CheatPad;

/// <summary>On a toggle: shows an object while the toggle is on.</summary>
public class ToggleActivator : Component
{
    public SceneObject? activationObject;

    public virtual void OnValueChanged(bool changed) => activationObject?.Active = changed;

    protected override void Awake()
    {
        var toggle = Object.Get<Toggle>()!;
        toggle.Changed += OnValueChanged;
        OnValueChanged(toggle.IsOn);
    }
}
