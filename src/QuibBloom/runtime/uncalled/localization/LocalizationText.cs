namespace QorvModule.Localization;

/// <summary>Translates the <see cref="Label"/> that carries it: its text, and its face and look where keys name them.</summary>
public sealed class LocalizationText : LocalizedComponent
{
    const string NoText = "__NONE__";

    public bool skipChangeText;

    /// <summary>The label's name unless set.</summary>
    public string? textKey;

    /// <summary>The label's own face unless set.</summary>
    public string? fontKey;

    public string? fontMaterialKey;

    Label Label => (Label)Object;

    /// <summary>Takes the keys from what the label shows now.</summary>
    public void Initialize() => (textKey, fontKey) = (Label.Text, Label.Style.Font);

    protected override void Awake()
    {
        textKey = string.IsNullOrEmpty(textKey) ? Label.Name : textKey;
        fontKey = string.IsNullOrEmpty(fontKey) ? Label.Style.Font : fontKey;
    }

    protected override void Reload()
    {
        if (!skipChangeText && textKey is not (null or NoText) && LocalizationHelper.GetString(textKey) is [_, ..] text)
        {
            Label.Text = text.Replace("\\n", "\n");
        }

        if (fontKey is [_, ..] && LocalizationHelper.GetFont(fontKey) is { } font)
        {
            Label.Style = Label.Style with { Font = font };
        }

        if (fontMaterialKey is [_, ..] && LocalizationHelper.GetMaterial(fontMaterialKey) is { } look)
        {
            Label.Style = look with { Font = Label.Style.Font, Size = Label.Style.Size };
        }
    }
}
