namespace QuibBloom;

/// <summary>The end of the adverts, for those who still see them.</summary>
public sealed class AdfreeWidget() : RowWidget(priority: 10)
{
    public override bool IsEnabled(bool isMoreOffer) => isMoreOffer && !Brimwell.IsRich;

    protected override void Show(ShopItem item)
    {
        picture.Image = "store-noads";
        headline.Text = item.name;
        note.Text = "Play in peace";
    }
}
