namespace QuibBloom;

/// <summary>
/// Turns the pointer into aims and shots. A press made while the board is busy is kept, so the guide is there the moment
/// the player can shoot again.
/// </summary>
internal sealed class AimInput
{
    /// <summary>This near to the loaded bubble there is no aim; a tap there swaps.</summary>
    const float DeadZone = 0.7f;

    // With a mouse one aims by hovering, so this must still stand out from a pale background.
    const float HoverAlpha = 0.9f;

    readonly PuzzleCtrl ctrl;
    readonly PlayStage stage;
    Vector2? pointer;
    bool isPressed;
    bool pressedOnBubble;

    public AimInput(PuzzleCtrl ctrl, PlayStage stage)
    {
        this.ctrl = ctrl;
        this.stage = stage;
        var area = stage.AimArea;
        area.Hovered = point => pointer = point;
        area.Dragged = point => pointer = isPressed ? point : null;
        area.Pressed = point =>
        {
            pointer = point;
            isPressed = true;
            pressedOnBubble = IsOnBubble(point);
        };
        area.Released = Release;
        area.Cancelled = Cancel;
    }

    public void Cancel()
    {
        pointer = null;
        isPressed = false;
        Update();
    }

    /// <summary>Null for a point that is no aim.</summary>
    public float? AngleTo(Vector2 point)
    {
        var way = point - stage.Shooter.Sling.WorldPosition;
        return way.Y <= 0 || IsOnBubble(point) ? null : Math.Clamp(MathF.Atan2(way.X, way.Y), -Rules.MaxAngle, Rules.MaxAngle);
    }

    public void Update()
    {
        isPressed &= !Scene.IsBlockedByPopup;
        var angle = ctrl.HasShotsLeft && pointer is { } point && (isPressed || IsHovering(point)) ? AngleTo(point) : null;
        stage.Shooter.IsReady = ctrl.IsIdle;
        stage.Shooter.Aim(angle, isPressed && ctrl.IsIdle);
        if (angle == null || !ctrl.IsIdle)
        {
            stage.Guide.Active = false;
            return;
        }

        var before = stage.Guide.Cell;
        stage.Guide.Show(angle.Value, stage.Shooter.Loaded, ctrl.HasSuperguide);
        stage.Guide.Alpha = isPressed ? 1 : HoverAlpha;
        if (isPressed && before != stage.Guide.Cell)
        {
            PlaySounds.PlayAimTick();
        }
    }

    void Release(Vector2 point)
    {
        isPressed &= !Scene.IsBlockedByPopup;
        if (isPressed && AngleTo(point) is { } angle)
        {
            ctrl.Shoot(angle);
        }
        else if (isPressed && pressedOnBubble && IsOnBubble(point))
        {
            ctrl.Swap();
        }

        // The mouse is still there, and aims the next shot without being moved.
        pointer = point;
        isPressed = false;
    }

    /// <summary>A hovering mouse says nothing when it leaves for a button or a popup opens under it.</summary>
    bool IsHovering(Vector2 point) => Input.Pointer == point && Input.AreaAt(point) == stage.AimArea;

    bool IsOnBubble(Vector2 point) => Vector2.Distance(point, stage.Shooter.Sling.WorldPosition) < DeadZone;
}
