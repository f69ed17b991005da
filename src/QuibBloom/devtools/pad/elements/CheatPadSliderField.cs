/*
 * Couples a slider with a label that shows its number. A drag goes through OnChangeSlider, which
 * rounds and sets Value; the setter then moves the slider and redraws the text, and loading takes
 * the same way.
 */
using static System.FormattableString;

namespace QorvModule.CheatPad;

/// <summary>A number in tenths or whole, with its value written beside the slider.</summary>
public sealed class CheatPadSliderField(string caption, float min, float max, bool isInteger, string? key = null)
    : CheatPadElement(key)
{
    const float TextWidth = 1.2f;

    public readonly Slider slider = new(PadView.ControlWidth - TextWidth, min, max, isInteger ? 1 : 0)
    {
        Name = caption,
        X = -TextWidth / 2,
    };

    readonly Label sliderText = new("", Lettering.Heading with { Size = 0.46f }) { X = (PadView.ControlWidth - TextWidth) / 2 };

    public float Value
    {
        get => slider.Value;
        set
        {
            slider.Value = value;
            // Reads the slider again instead of using the given value, so the text shows what the
            // slider really holds.
            RedrawText(slider.Value);
        }
    }

    public override bool Interactable
    {
        get => slider.Interactable;
        set => PadView.SetInteractable(slider, value);
    }

    /// <summary>
    /// Rounds to tenths: 2.34 becomes 23.4, then 23, then 2.3.
    /// </summary>
    public void OnChangeSlider(float value) => Value = MathF.Round(value * 10) / 10;

    public void RedrawText(float value) => sliderText.Text = isInteger ? Invariant($"x{(int)value}") : Invariant($"x{value:0.0}");

    public override void Load() => IfStored(name => Value = Preferences.GetFloat(name));

    public override void Save() => IfKeyed(name => Preferences.SetFloat(name, Value));

    protected override void Build()
    {
        // This assigns and drops earlier handlers, so an owner has to add its own after this has
        // run.
        slider.Changed = OnChangeSlider;
        Object.Add(PadView.Row(caption, new SceneObject("Control") { Children = { slider, sliderText } }));
        RedrawText(Value);
    }
}
