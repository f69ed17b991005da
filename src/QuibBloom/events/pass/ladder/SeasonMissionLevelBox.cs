namespace QuibBloom;

/// <summary>A step's number on the ladder: a bud that blooms when the step is full.</summary>
public sealed class SeasonMissionLevelBox : SceneObject
{
    static readonly TextStyle brownFontMat = Lettering.Outlined(0.58f, Palette.Rust);
    static readonly TextStyle grayFontMat = Lettering.Outlined(0.58f, Palette.Slate) with { FillBottom = null };

    public readonly Label text = new("", grayFontMat) { Y = 0.02f, MaxWidth = 0.75f };

    readonly Sprite bg = new();

    public SeasonMissionLevelBox() => Children.Add([bg, text]);

    public void SetActive(bool active)
    {
        bg.Image = active ? "icn_active" : "icn_inactive";
        text.Style = active ? brownFontMat : grayFontMat;
    }
}
