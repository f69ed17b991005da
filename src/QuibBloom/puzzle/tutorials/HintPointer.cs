/*
 * Marks a hint's target with an arrow, a finger or a row of dots, in whatever mix the hint asks
 * for. Show first hides what the last hint left and then starts the parts it needs. Arrow and
 * finger run on endless tweens that are stopped by id, while a ticker swells the dots and rebuilds
 * them when the bounce reports a new path.
 */
using static QuibBloom.TutorialInfo;

namespace QuibBloom;

/// <summary>What stands on a hint's target: a bobbing arrow, a tapping finger, or the dotted path of a bounce.</summary>
sealed class HintPointer : SceneObject
{
    const string ArrowId = "StartArrowAnimation";
    const string FingerId = "StartFingerAnimation";
    const float ArrowRest = -2.5f;
    const float BeatSeconds = 0.5f;
    const float FingerPressed = 0.8f;

    readonly Sprite arrowImg = new("tutorial-arrow") { Rotation = 180 };
    readonly Sprite fingerImg = new("tutorial-finger") { Pivot = new(0.31f, 0.94f) };
    readonly SceneObject arrow;
    readonly SceneObject finger;
    readonly SceneObject direction;
    HintBounce? bounce;

    public HintPointer()
    {
        direction = Add(new SceneObject("Direction"));
        arrow = Add(new SceneObject("Arrow") { Children = { arrowImg } });
        finger = Add(new SceneObject("Finger") { Children = { fingerImg } });
        direction.Components.Add(new Ticker(RunDots));
    }

    public void Show(Tutorial hint, HintBounce? bounce)
    {
        // Ends the running tweens before new ones start under the same ids, and switches off the
        // arrow and finger in case this hint uses neither.
        Hide();
        direction.Active = hint.isDirection;
        this.bounce = bounce;
        PlaceDots();
        if (hint.arrowType != Target.None)
        {
            StartArrow(hint.arrowDirection);
        }

        if (hint.isFinger)
        {
            StartFinger();
        }
    }

    public void Hide()
    {
        direction.Active = false;
        StopArrow();
        StopFinger();
    }

    /// <summary>
    /// The tween swings back and forth without end, so it needs an id by which the Stop methods can
    /// kill it.
    /// </summary>
    static void Beat(Tween tween, string id) => tween.Ease(Ease.Linear).Forever(LoopType.Yoyo).Id(id);

    static float AngleOf(ArrowDirection direction) => direction switch
    {
        ArrowDirection.Down => 180,
        ArrowDirection.RightUp => 315,
        ArrowDirection.RightDown => 215,
        ArrowDirection.Left => 90,
        _ => 0,
    };

    void StartArrow(ArrowDirection way)
    {
        arrow.Active = way != ArrowDirection.None;
        if (arrow.Active)
        {
            arrow.Rotation = AngleOf(way);
            // Back to rest first, as an earlier run may have ended midway. The picture moves along
            // Y inside its turned parent, so one tween serves all directions.
            arrowImg.Y = ArrowRest;
            Beat(arrowImg.MoveTo(new(0, ArrowRest + 1), BeatSeconds), ArrowId);
        }
    }

    void StopArrow()
    {
        arrow.Active = false;
        Tweens.Kill(ArrowId);
    }

    void StartFinger()
    {
        finger.Active = true;
        fingerImg.Zoom = 1;
        Beat(fingerImg.ScaleTo(FingerPressed, BeatSeconds), FingerId);
    }

    void StopFinger()
    {
        finger.Active = false;
        Tweens.Kill(FingerId);
    }

    void PlaceDots()
    {
        // Old dots go first, so a null bounce simply leaves none.
        direction.DestroyChildren();
        direction.Children.Add((bounce?.Dots ?? []).Select(dot => new Sprite("guide-dot") { Position = dot }));
    }

    // A swell runs along the dots the way the bubble would fly.
    void RunDots()
    {
        // Follow also recomputes the path when the headroom has changed, so Dots is up to date
        // once it returns true.
        if (bounce?.Follow() == true)
        {
            PlaceDots();
        }

        for (var i = 0; i < direction.Children.Count; i++)
        {
            // Zoom stays between 0.5 and 1. Each dot lags 0.6 radians behind the one before, so a
            // wave spans about ten dots and moves towards higher indices.
            direction.Children[i].Zoom = 0.75f + 0.25f * MathF.Sin(i * 0.6f - (float)Time.Now * 6);
        }
    }
}
