namespace QuibBloom;

public sealed partial class EditCtrl
{
    const float LeastZoom = 0.5f;
    const float ZoomStep = 0.1f;

    // Its events catch a click that is over within one frame.
    readonly TouchArea surface = new(ViewSize) { Name = "Cells" };

    protected override void Update()
    {
        var erases = !surface.IsPressed && Input.IsSecondaryDown && Input.AreaAt(Input.Pointer) == surface;
        var works = surface.IsPressed || erases;
        if (works)
        {
            Work(Input.Pointer, erases);
        }

        if (!works || !Keyboard.IsHeld(Key.S))
        {
            prevPoint = Nowhere;
        }

        MoveBoard();
    }

    void Work(Vector2 pointer, bool erases)
    {
        if (!surface.Covers(pointer))
        {
            return;
        }

        var cell = Coordinate.WorldToPuzzle(board.ToLocal(pointer));
        switch (Keyboard.IsHeld(Key.S), erases)
        {
            case (true, false): AddTowLinesInGrid(cell); break;
            case (true, true): DeleateTowLinesInGrid(cell); break;
            case (false, true): DeleteBubbles(cell); break;
            case (false, false) when Coordinate.IsValid(cell): SetBubbles(cell); break;
        }
    }

    void MoveBoard()
    {
        if (Keyboard.IsHeld(Key.Down) || Keyboard.IsHeld(Key.Up))
        {
            board.Y += Keyboard.IsHeld(Key.Down) ? 1 : -1;
        }
        else if (Keyboard.IsHeld(Key.Left) || Keyboard.IsHeld(Key.Right))
        {
            var step = Keyboard.IsHeld(Key.Left) ? -ZoomStep : ZoomStep;
            board.Zoom = Math.Clamp(MathF.Round(board.Zoom + step, 1), LeastZoom, 1);
        }

        // At a unit a frame the board would soon be out of sight.
        board.Y = Math.Clamp(board.Y, TopY, (Coordinate.height - 1) * Coordinate.sizeY * board.Zoom - TopY);
    }
}
