/*
 * Pairs an icon button with a count of waiting posts, and follows HeartPostOffice.OnChange from
 * Awake until OnDestroy.
 */
namespace QuibBloom;

/// <summary>The post box for gifted lives, with the number that wait in it.</summary>
public sealed class HeartPostButton : Component
{
    readonly IconButton button = new("heart-post", ButtonColor.Blue) { Name = "HeartPost", Icon = { Zoom = 1.25f } };
    readonly CountBadge count = new() { Position = new(0.46f, 0.42f), Zoom = 0.85f, Active = false };

    public Action? Clicked
    {
        get => button.Clicked;
        set => button.Clicked = value;
    }

    /// <summary>
    /// Subscribing alone does not fill the badge, so the owner must call this for the first count.
    /// At zero the badge is hidden.
    /// </summary>
    public void Refresh()
    {
        count.Count = HeartPostOffice.PostCount;
        count.Active = HeartPostOffice.PostCount > 0;
    }

    protected override void Build() => Object.Add(button).Add(count);

    protected override void Awake() => HeartPostOffice.OnChange += Refresh;

    protected override void OnDestroy() => HeartPostOffice.OnChange -= Refresh;
}
