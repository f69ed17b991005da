namespace QuibBloom;

/// <summary>Holds a popup's orange button and lets it breathe over a soft light.</summary>
public sealed class MainStep : SceneObject
{
    public MainStep(TextButton button)
    {
        Add(new Sprite("glow") { Size = button.Size * new Vector2(1.35f, 1.7f), Alpha = 0.7f });
        Add(new SceneObject("Breath")
        {
            Children = { button },
            Components = { new AnimateScaleUpAndDown { upScale = new(1.03f), duration = 0.8f } },
        });
    }
}
