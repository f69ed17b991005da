namespace Engine;

/// <summary>
/// The one pointer (mouse or finger) and the back key. Events wait in a queue, so a click within one frame is never lost.
/// </summary>
public static class Input
{
    // A press that has moved this far is a drag.
    const float Slop = 0.3f;

    static readonly Queue<(Happening Kind, Vector2 Point, float Notches, Action? Other)> queue = [];
    static Vector2 pressedAt;
    static bool isDrag;

    // Under a press that was ignored as a second click.
    static TouchArea? spared;

    internal enum Happening
    {
        Move,
        Press,
        Release,
        Cancel,
        SecondaryPress,
        SecondaryRelease,
        Wheel,
        Back,
    }

    /// <summary>Escape, unless it has ended the keyboard's focus.</summary>
    public static event Action? BackPressed;

    /// <summary>Every press, wherever it lands, before the area under it hears of it.</summary>
    public static event Action<Vector2>? AnyPress;

    /// <summary>In the world.</summary>
    public static Vector2 Pointer { get; private set; }

    public static bool IsDown { get; private set; }

    /// <summary>The right mouse button.</summary>
    public static bool IsSecondaryDown { get; private set; }

    /// <summary>The fingers on a touch screen. Only the first is the pointer.</summary>
    public static int TouchCount { get; internal set; }

    internal static TouchArea? Held { get; private set; }
    internal static TouchArea? Under { get; private set; }

    /// <summary>The area that a press at this point would go to.</summary>
    public static TouchArea? AreaAt(Vector2 world) => Hit(World.Root, world, View.Field.Contains(world));

    internal static void Report(Happening kind, Vector2 world = default, float notches = 0) =>
        queue.Enqueue((kind, world, notches, null));

    /// <summary>Keys wait in the same line, so that a click and the typing after it keep their order.</summary>
    internal static void Report(Action other) => queue.Enqueue((default, default, 0, other));

    internal static void Dispatch()
    {
        if (Held is { ActiveInHierarchy: false } or { Interactable: false })
        {
            EngineLog.Guard(Cancel);
        }

        Keyboard.DropDeadFocus();
        while (queue.TryDequeue(out var next))
        {
            if (next.Kind != Happening.Cancel)
            {
                Presence.Follow(isTouched: true);
            }

            if (next.Other != null)
            {
                EngineLog.Guard(next.Other);
                continue;
            }

            try
            {
                Handle(next.Kind, next.Point, next.Notches);
            }
            catch (Exception error)
            {
                EngineLog.Exception(error);
            }
        }
    }

    static void Handle(Happening kind, Vector2 point, float notches)
    {
        Pointer = kind is Happening.Back or Happening.Cancel ? Pointer : point;
        switch (kind)
        {
            case Happening.Move:
                Move();
                break;
            case Happening.Press:
                Press();
                break;
            case Happening.Release:
                Release();
                break;
            case Happening.Cancel:
                IsDown = IsSecondaryDown = false;
                Keyboard.ReleaseAll();
                Cancel();
                break;
            case Happening.SecondaryPress:
                PressSecondary();
                break;
            case Happening.SecondaryRelease:
                IsSecondaryDown = false;
                break;
            case Happening.Wheel when AreaAt(point)?.GetInParents<ScrollView>() is { Interactable: true } view:
                view.Wheel(notches);
                break;
            case Happening.Back when !Keyboard.TakeEscape():
                EngineLog.Guard(BackPressed);
                break;
        }
    }

    static void Press()
    {
        Cancel();
        IsDown = true;
        pressedAt = Pointer;
        Under = null;
        isDrag = false;
        var isSecondClick = SecondClick.Take(Pointer);
        EngineLog.Guard(AnyPress, Pointer);
        Keyboard.NotePress(AreaAt(Pointer));
        var area = AreaAt(Pointer);

        // A finger stops a fling wherever it lands, on a button too.
        for (var view = ScrollerAround(area); view != null; view = ScrollerAround(view))
        {
            view.Velocity = 0;
        }

        // A list may be taken hold of at once, however new it is.
        spared = isSecondClick ? area : null;
        Take(area is { Interactable: true } && (area is ScrollView || !isSecondClick) ? area : ScrollerAround(area));
    }

    static void PressSecondary()
    {
        IsSecondaryDown = true;
        Keyboard.NotePress(AreaAt(Pointer));
        if (AreaAt(Pointer) is { Interactable: true } area)
        {
            area.SecondaryPressed?.Invoke(Pointer);
        }
    }

    static void Move()
    {
        if (!IsDown)
        {
            Under = AreaAt(Pointer) is { Interactable: true } area ? area : null;
            Under?.Hovered?.Invoke(Pointer);
            return;
        }

        if (!isDrag && Vector2.Distance(Pointer, pressedAt) > Slop)
        {
            isDrag = true;

            // Who drags means it: an aim may begin where a popup has just been closed.
            if (Held == null && spared is { Interactable: true, Dragged: not null } && AreaAt(pressedAt) == spared)
            {
                Take(spared);
            }

            if (Held is ScrollView or { Dragged: null } && ScrollerFor(Pointer - pressedAt) is { } view && view != Held)
            {
                Cancel();
                Take(view);
            }
        }

        Held?.Dragged?.Invoke(Pointer);
    }

    static void Release()
    {
        var area = Held;
        IsDown = false;
        Held = null;
        SecondClick.EndPress(isDrag);
        area?.Released?.Invoke(Pointer);

        // Asked again, since something may have opened over the area while it was held.
        if (area is { Interactable: true } && AreaAt(Pointer) == area)
        {
            area.OnClick();
        }
    }

    static void Take(TouchArea? area)
    {
        Held = area;
        area?.Pressed?.Invoke(Pointer);
    }

    static void Cancel()
    {
        var area = Held;
        Held = null;
        area?.Cancelled?.Invoke();
    }

    // The nearest view that scrolls the way the drag goes, or else the nearest of all.
    static ScrollView? ScrollerFor(Vector2 drag)
    {
        var nearest = Held as ScrollView ?? ScrollerAround(Held);
        var way = Vector2.Abs(drag);
        for (var view = nearest; view != null; view = ScrollerAround(view))
        {
            if (view.Axis == Axis.Vertical ? way.Y >= way.X : way.X >= way.Y)
            {
                return view;
            }
        }

        return nearest;
    }

    static ScrollView? ScrollerAround(TouchArea? area) =>
        area?.Parent?.GetInParents<ScrollView>() is { Interactable: true } view ? view : null;

    static TouchArea? Hit(SceneObject node, Vector2 point, bool reachable)
    {
        if (!node.Active || (node is Mask mask && !mask.Bounds.Contains(mask.ToLocal(point))))
        {
            return null;
        }

        reachable |= node.Wide;
        var children = node.Children.InDrawOrder();
        for (var i = children.Length - 1; i >= 0; i--)
        {
            if (Hit(children[i], point, reachable) is { } found)
            {
                return found;
            }
        }

        return reachable && node is TouchArea area && area.Covers(point) ? area : null;
    }
}
