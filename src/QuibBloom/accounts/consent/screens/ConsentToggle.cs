/*
 * Lays out a box and a label in one row, and on a tap flips IsOn and then calls Changed. Setting
 * IsOn from code only swaps the picture.
 */
namespace QorvModule.ZNConsent;

/// <summary>A check box with its sentence. A tap anywhere on the row ticks it, except on a link.</summary>
public sealed class ConsentToggle : TouchArea
{
    public const float Height = 1.35f;

    const float BoxRoom = 1.45f;
    const float TextMargin = 0.25f;

    readonly Sprite box = new("checkbox-off");

    /// <param name="key">Names the row and its text.</param>
    /// <param name="width">The room across.</param>
    public ConsentToggle(string key, float width) : base(new(width, Height))
    {
        Name = key;
        // Positions count from the row's centre. At a width of 8 the box sits at -3.275, the text
        // starts at -2.55 and may run 6.3 across, which leaves 0.25 free at the right.
        box.X = (BoxRoom - width) / 2;
        Children.Add(new Sprite("well") { Size = Size });
        Children.Add(box);
        Children.Add(new Label(key, Lettering.Body with { Size = 0.48f, LineHeight = 1.1f })
        {
            Name = key,
            X = BoxRoom - width / 2,
            Align = TextAlign.Left,
            Wraps = true,
            MaxWidth = width - BoxRoom - TextMargin,
            MaxHeight = Height - TextMargin,
        });
    }

    public Action? Changed { get; set; }

    public bool IsOn
    {
        get;
        set
        {
            field = value;
            box.Image = value ? "checkbox-on" : "checkbox-off";
        }
    }

    protected override void OnClick()
    {
        // Without a TextLinker above, the comparison gives false and the tap ticks the box.
        if (GetInParents<TextLinker>()?.OnPointerClick(Input.Pointer) == true)
        {
            return;
        }

        IsOn = !IsOn;
        ZNSoundHelper.Play("common_button");
        // Ends the bounce of an earlier tap, so that two do not pull at Zoom together.
        box.KillTweens();
        box.Zoom = 0.8f;
        box.ScaleTo(1, 0.2f).Ease(Ease.OutBack, 3);
        // Called after the flip, since handlers read the new IsOn.
        Changed?.Invoke();
    }
}
