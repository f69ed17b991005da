namespace QuibBloom;

/// <summary>The premium track of the Christmas pass, at the head of the store until it is owned.</summary>
public sealed class ChristmasPassWidget : StoreWidget
{
    const float CardHeight = 5.5f;
    const float FootY = -1.68f;

    readonly SaleRibbon title = new(5.3f, "", SaleRibbon.Gold) { Position = new(-1.55f, FootY - 0.07f) };

    public ChristmasPassWidget() : base(priority: 200, CardHeight)
    {
        Children.Add(
        [
            new Sprite("store-card-red") { Size = new(Width + 0.06f, CardHeight - 0.04f) },
            new Showpiece(2.7f) { Position = new(-2.65f, 0.75f), Picture = { Image = "bdg_pass" } },
            new Sprite("christmas-hat") { Position = new(-3.5f, 1.75f), Width = 1.5f },
            new Sprite("bg_popup_common-in")
            {
                Size = new(5.1f, 3.36f),
                Position = new(1.68f, 0.72f),
                Children =
                {
                    Perk("gift", "Premium rewards\nat every step", 0.75f),
                    Perk("img_heart", "More lives\nall season", -0.75f),
                },
            },
            title,
        ]);
        button.Y = FootY;
    }

    public override bool IsEnabled(bool isMoreOffer) =>
        SeasonPass.IsGoing() && SeasonPass.IsChristmas && !SeasonPass.BoughtPremium;

    protected override void Show(ShopItem item) => title.Show(item.name, SaleRibbon.Gold);

    // A pass brings nothing that could fly home, and its card goes: without this the player would see only that.
    protected override void OnObtained()
    {
        SeasonPass.TakePremium();
        SeasonPassUnlockPopupHandler.Show(new() { isPremiumUnlock = true });
    }

    static SceneObject Perk(string icon, string words, float y) => new()
    {
        Y = y,
        Children =
        {
            new Sprite(icon) { X = -1.75f, Width = 1.2f },
            new Label(words, Lettering.Note) { X = -1, Align = TextAlign.Left, MaxWidth = 3.3f },
        },
    };
}
