namespace QuibBloom;

/// <summary>The look of a badge: a picture on a round plate, and a tag under it with a word or a countdown.</summary>
public sealed class BadgeFace : GameButton
{
    const float TagY = -0.78f;
    const float TagWidth = 1.66f;

    public BadgeFace(string picture, string caption = "") : base(new(1.7f, 1.9f))
    {
        Pivot = new(0.5f, 0.55f);
        Add(new Sprite("shadow") { Y = -0.25f, Size = new(2.2f, 2.7f), Order = -2 });
        Plate = Add(new Sprite("badge") { Width = 1.6f });
        Icon = Add(new Sprite(picture) { Y = 0.05f, Width = 1.18f, Height = 1.18f, Order = 1 });
        Tag = Add(new Sprite("tag") { Y = TagY, Width = TagWidth, Order = 2 });
        Caption = Tag.Add(new Label(caption, Lettering.Outlined(0.33f, Palette.Wine)) { Y = 0.02f, MaxWidth = TagWidth - 0.26f });
    }

    public BadgeFace(string picture, EventTimer timer) : this(picture) => Caption.Components.Add(timer);

    public Sprite Plate { get; }
    public Sprite Icon { get; }
    public Sprite Tag { get; }
    public Label Caption { get; }

    /// <summary>What is for sale stands on gold.</summary>
    public static BadgeFace Offer(string picture, EventTimer? timer = null)
    {
        var face = timer == null ? new BadgeFace(picture) : new BadgeFace(picture, timer);
        face.Plate.Image = "badge-gold";
        return face;
    }

    /// <summary>Pins a small picture to the upper right of the plate, hidden at first.</summary>
    public Sprite AddMark(string picture) =>
        Add(new Sprite(picture) { Position = new(0.56f, 0.54f), Width = 0.6f, Order = 3, Active = false });
}
