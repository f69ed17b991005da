namespace QorvModule.ZNConsent;

/// <summary>The parts of the dialogs about the account. They speak the device's language: a label's name is its key.</summary>
static class AccountDialog
{
    public const float InnerWidth = 8.1f;

    const float Width = 9.6f;

    /// <param name="owner">The dialog's object.</param>
    /// <param name="titleKey">The text on the banner.</param>
    /// <param name="quib">Who peeps over the edge.</param>
    /// <param name="rows">From the top down.</param>
    public static Panel Build(SceneObject owner, string titleKey, string quib, params SceneObject[] rows)
    {
        var panel = owner.Add(new SystemDialog(titleKey, Width)).Panel;
        panel.Title.Name = titleKey;
        panel.Y = -0.7f;
        panel.Crest.Add(new Sprite(quib) { Width = 3.2f, Y = 1.95f });
        panel.Rows.Add(rows);
        owner.AddComponent<FindAndLocalizeAllText>();
        return panel;
    }

    /// <summary>The row keeps its height in every language; a longer text is set smaller.</summary>
    public static Space Text(string key, float height) => new(InnerWidth, height)
    {
        Children = { new Label(key, Lettering.Body) { Name = key, Wraps = true, MaxWidth = InnerWidth, MaxHeight = height } },
    };

    public static TextButton Button(string key, ButtonColor color) => new(key, color, 5.2f) { Caption = { Name = key } };

    public static void OfferClose(this Panel panel, Action close)
    {
        panel.CloseButton.Active = true;
        panel.CloseButton.Clicked = close;
    }
}
