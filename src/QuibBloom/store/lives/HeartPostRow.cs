/*
 * Draws one row and passes a tap on Get to the popup, together with the heart that is to fly. Rows
 * are pooled, so Init must run each time one is taken out.
 */
namespace QuibBloom;

/// <summary>One gifted life in the post.</summary>
[Template(TemplateName)]
public sealed class HeartPostRow : Recycler
{
    public const string TemplateName = "HeartPost";
    public const float Height = 1.86f;

    readonly SceneObject animFrom = new("Heart") { X = -2.6f, Children = { new Sprite("img_heart") { Width = 1.25f } } };
    HeartPostPopupHandler? popupHandler;

    public void Init(HeartPostPopupHandler owner)
    {
        popupHandler = owner;
        // The popup hides the heart at take-off, and a reused row would otherwise come back
        // without it.
        animFrom.Active = true;
    }

    public void OnClickGet() => popupHandler?.OnClickGet(animFrom);

    protected override void Build() => Object.Children.Add(
    [
        new Sprite("list-row") { Size = new(7.1f, Height - 0.14f) },
        animFrom,
        new Label("You were sent\na life!", Lettering.Note) { Position = new(-0.35f, 0.05f), MaxWidth = 3 },
        new TextButton("Get", ButtonColor.Green, 1.95f) { Position = new(2.3f, 0.03f), Clicked = OnClickGet },
    ]);
}
