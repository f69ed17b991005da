namespace QorvPlatform.Tessar.Ui;

/// <summary>What stands in the place of a list that has nothing to show: a picture, a heading and a sentence.</summary>
public sealed class Notice : Stack
{
    const float TextWidth = 7.8f;
    const float PictureHeight = 3.2f;

    public Notice(string picture, string heading, string text) : base(Axis.Vertical, 0.3f)
    {
        Picture = new Sprite(picture) { Height = PictureHeight, Y = 0.05f };
        Children.Add(new Sprite("notice-meadow") { Children = { Picture } });
        Heading = Add(new Label(heading, Lettering.Heading with { Size = 0.72f }) { MaxWidth = TextWidth });
        Text = Add(new Label(text, Lettering.Body with { Size = 0.48f }) { MaxWidth = TextWidth, Wraps = true });
    }

    public Sprite Picture { get; }
    public Label Heading { get; }
    public Label Text { get; }

    public static Notice NoConnection(string whatNeedsIt) =>
        new("no-connection", "No connection", $"{whatNeedsIt} cannot be reached.\nPlease try again later.");
}
