/*
 * Shows a pooled button that calls one method by reflection. Initialize ties it to a CheatInfo
 * when the view takes it from the pool, and OnDisable unties it.
 */
using System.Reflection;

namespace QorvModule.CheatPad;

/// <summary>Runs one registered action.</summary>
[Template(Name)]
public sealed class CheatPadButton : CheatPadElement
{
    public const string Name = "CheatPadButton";
    public const float Width = 4.3f;

    readonly TextButton button = new("", ButtonColor.Blue, Width, ButtonSize.Small);

    public override bool Interactable
    {
        get => button.Interactable;
        set => PadView.SetInteractable(button, value);
    }

    Label buttonName => button.Caption;

    public void Initialize(CheatInfo info)
    {
        Object.Zoom = 1;
        buttonName.Text = info.attribute.ButtonName;
        // DoNotWrapExceptions lets an exception of the action come through as itself, not inside a
        // TargetInvocationException.
        button.Clicked += () => info.method.Invoke(info.caller, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    protected override void Build()
    {
        Object.Add(button);
        Object.AddComponent<ZNRecycler>();
    }

    /// <summary>
    /// Initialize adds its handler, so without this a reused button would run its former action as
    /// well.
    /// </summary>
    protected override void OnDisable() => button.Clicked = null;
}
