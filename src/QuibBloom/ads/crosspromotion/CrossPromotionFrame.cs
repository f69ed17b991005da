/*
 * Draws a promotion's picture in a rim and reports its impression. Watch runs on the Ticker and
 * calls Impress once CanImpress agrees; the promotion's own IsImpressed then holds it back until
 * Stop clears it. The main frame agrees at once, while the lineup frame waits until its whole area
 * is within View.Field.
 */
namespace QuibBloom;

/// <summary>Holds a promotion's picture, and reports once in each showing that it has been seen.</summary>
public class CrossPromotionFrame : SceneObject
{
    const float Border = 0.09f;

    readonly Sprite rim = new("window");
    readonly Flipbook picture;

    public CrossPromotionFrame(CrossPromotion promotion)
    {
        CurCP = promotion;
        picture = promotion.PlayVideo();
        Children.Add([rim, picture]);
        Components.Add(new Ticker(Watch));
    }

    public CrossPromotion CurCP { get; }

    public float Side
    {
        get => rim.Width;
        set
        {
            rim.Size = new(value);
            // The border is taken off both sides: a side of 1 leaves a picture of 0.82.
            picture.Size = new(value - 2 * Border);
        }
    }

    public override Rect Bounds => rim.Bounds;

    public virtual bool CanImpress() => true;

    void Watch()
    {
        if (!CurCP.IsImpressed && CanImpress())
        {
            CurCP.Impress();
        }
    }
}

public sealed class CP_FrameMain(CrossPromotion promotion) : CrossPromotionFrame(promotion);

/// <summary>An icon counts only once all of it has been on screen.</summary>
public sealed class CP_FrameLineup(CrossPromotion promotion) : CrossPromotionFrame(promotion)
{
    public static Rect ScreenBounds => View.Field;

    public static int CountCornersVisibleFrom(Rect area)
    {
        // Four corners inside a rectangle mean that all of the area is inside. An icon half off
        // the left side counts 2: visible, but not fully, so it is not reported yet.
        Vector2[] corners =
            [new(area.Left, area.Top), new(area.Right, area.Top), new(area.Left, area.Bottom), new(area.Right, area.Bottom)];
        return corners.Count(ScreenBounds.Contains);
    }

    public static bool IsFullyVisibleFrom(Rect area) => CountCornersVisibleFrom(area) == 4;

    public static bool IsVisibleFrom(Rect area) => CountCornersVisibleFrom(area) > 0;

    public override bool CanImpress() => IsFullyVisibleFrom(WorldBounds);
}
