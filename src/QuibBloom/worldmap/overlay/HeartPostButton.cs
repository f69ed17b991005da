namespace QuibBloom;

/// <summary>The post box for gifted lives, with the number that wait in it.</summary>
public sealed class HeartPostButton : Component
{
    readonly GameButton button = new(new(1.25f)) { Name = "HeartPost" };
    readonly CountBadge count = new() { Position = new(0.44f, 0.38f), Zoom = 0.85f, Active = false };

    public Action? Clicked
    {
        get => button.Clicked;
        set => button.Clicked = value;
    }

    public void Refresh() => (count.Count, count.Active) = (HeartPostOffice.PostCount, HeartPostOffice.PostCount > 0);

    protected override void Build() => Object.Add(button).Children.Add([new Sprite("heart-post") { Width = 1.2f }, count]);

    protected override void Awake() => HeartPostOffice.OnChange += Refresh;

    protected override void OnDestroy() => HeartPostOffice.OnChange -= Refresh;
}
