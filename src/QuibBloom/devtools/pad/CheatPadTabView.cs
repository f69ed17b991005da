/*
 * Pairs a titled toggle with a ToggleActivator that shows the tab's view while the toggle is on.
 * Build puts the parts together, and Init fills them in whenever the pad takes a tab from the
 * pool.
 */
namespace QuibBloom;

/// <summary>A tab of the debug pad.</summary>
[Template(Name)]
public sealed class CheatPadTabView : ZNRecycler
{
    public const string Name = "CheatPadTabView";

    public static readonly Vector2 Size = new(2.9f, 0.95f);

    public readonly Toggle toggle = new(Size);
    public readonly ToggleActivator toggleActivator = new();

    readonly Label titleText = new("", Lettering.Heading with { Size = 0.46f }) { MaxWidth = Size.X - 0.4f };

    public void Init(string title, SceneObject activatorTarget, ToggleGroup toggleGroup, bool isOn)
    {
        // A pooled tab may have served another view, so title, target, group, state and zoom are
        // all written again.
        toggle.Name = titleText.Text = title;
        toggleActivator.activationObject = activatorTarget;
        toggle.Group = toggleGroup;
        toggle.IsOn = isOn;
        Object.Zoom = 1;
    }

    protected override void Build()
    {
        Object.Add(toggle).Add(titleText);
        toggle.AddComponent(toggleActivator);
    }
}
