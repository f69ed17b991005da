namespace QuibBloom;

/// <summary>The end of the adverts, for those who still see them.</summary>
public sealed class AdfreeWidget() : RowWidget(priority: 10)
{
    public override bool IsEnabled(bool isMoreOffer) => isMoreOffer && !Brimwell.IsRich;

    protected override void Show(ShopItem item) =>
        (picture.Image, headline.Text, note.Text) = ("store-noads", item.name, "Play in peace");
}
