/*
 * Gives each bubble passed to Show a glowing twin with the same ball picture, and keeps the pairs
 * in a list from which a ticker moves the twins along with their bubbles.
 */
namespace QuibBloom;

/// <summary>Shows the pieces that a hint speaks of once more, lit and above its dusk.</summary>
sealed class HintSubjects : SceneObject
{
    readonly List<(BubbleHandler Bubble, SceneObject Twin)> shown = [];

    public HintSubjects() => Components.Add(new Ticker(Follow));

    public void Show(IEnumerable<BubbleHandler> bubbles)
    {
        DestroyChildren();
        shown.Clear();
        foreach (var bubble in bubbles)
        {
            var twin = Add(new Sprite("glow") { Width = 2.3f });
            twin.Add(new Sprite(BubbleLook.Pictures(bubble.Piece).Ball) { Width = 1.1f });
            shown.Add((bubble, twin));
        }

        // Places the twins at once instead of leaving them at the origin until the next tick.
        Follow();
    }

    void Follow()
    {
        foreach (var (bubble, twin) in shown)
        {
            twin.Position = bubble.Object.WorldPosition;
            twin.Active = twin.Y < View.Top - PlayHud.Height;
            // The remainder keeps the number small enough for float precision; adding X puts twins
            // in different columns out of step.
            twin.Zoom = 1 + 0.05f * MathF.Sin((float)(Time.Now % 3600) * 5 + twin.X);
        }
    }
}
