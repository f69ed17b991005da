/*
 * Shows a row's number in a label that stays empty until SetText fills it, formatted the same in
 * every culture.
 */
using System.Globalization;

namespace QuibBloom;

/// <summary>A row's number beside the editor's grid.</summary>
[Template("widgets/LineNumberShower")]
public sealed class LineNumberShower : Component, IWidget
{
    readonly Label label = new("", Lettering.Counter with { Size = 0.36f });

    public void SetText(int number) => label.Text = number.ToString(CultureInfo.InvariantCulture);

    protected override void Build() => Object.Add(label);
}
