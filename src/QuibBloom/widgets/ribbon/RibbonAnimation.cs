namespace QuibBloom;

/// <summary>The base of the popups that are nothing but a <see cref="Ribbon"/>.</summary>
public abstract class RibbonAnimation(string caption) : Popup
{
    public override PopupKind Kind => PopupKind.Clear;

    protected Ribbon Ribbon { get; } = new(caption);

    protected override void Build() => Object.Add(Ribbon);

    protected void ShowRibbonAnimation(Action? onEnd) => Ribbon.Play().Target(this).Then(onEnd);
}
