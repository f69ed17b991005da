/*
 * Drives the level editor's board with a simulated mouse and keyboard and compares the bubbles it
 * then holds. One controller serves all the cases in turn: Init clears the board, the action runs,
 * and the bubbles are written out as x,y=color for the comparison. Click, Load and Occupy supply
 * the actions. A last check clicks a cell after the view was zoomed and scrolled.
 */
namespace Tests;

public class EditBoardTests
{
    const int Red = 0, Green = 1, Blue = 2;

    [Fact]
    public void TheMouseAndTheHeldKeyPaintEraseAndMoveRows() => Fresh.Run(host =>
    {
        var ctrl = new EditCtrl();
        World.Add(ctrl.Object);
        ctrl.Object.Wide = true;
        // Repeated clicks on one cell collect two colors as digits, the greater first: red 0 and
        // blue 2 give 20, and the second red and the later green change nothing.
        void Click(int x, int y, int color = Red, Key key = Key.Z, bool isRight = false)
        {
            var point = ctrl.board.ToWorld(Coordinate.PuzzleToWorld(x, y));
            ctrl.currentBubble = new Bubble(0, 0, color, BubbleType.Normal);
            // The key stays held until the method returns, so it is still down when the button is
            // released.
            using var held = host.Hold(key);
            (isRight ? host.PressSecondary : (Action<Vector2>)host.Press)(point);
            host.Step(3);
            (isRight ? host.ReleaseSecondary : (Action<Vector2>)host.Release)(point);
        }

        (Action Act, string Cells)[] cases =
        [
            (() => Click(10, 1), ""),
            (() => Array.ForEach([Red, Blue, Red, Green], color => Click(3, 2, color)), "3,2=20"),
            (() => Array.ForEach([Blue, ColorCode.Random, Green], color => Click(3, 2, color)), "3,2=21"),
            (() => Click(4, 1, key: Key.Q), string.Join(' ', Enumerable.Range(0, 10).Select(x => $"{x},1=0"))),
            (() => Click(0, 0, key: Key.W), "1,0=0 0,1=0"),
            (() => Click(3, 1, key: Key.E), "4,0=0 3,1=0 3,2=0"),
            (() => Click(3, 2, key: Key.R), "2,1=0 3,2=0 3,3=0"),
            (Then(() => Click(3, 1, Blue), () => Click(3, 1, key: Key.R)), "3,0=0 3,1=2 4,2=0"),
            (Then(() => Click(3, 1, key: Key.E), () => Click(3, 1, key: Key.W, isRight: true)), "3,1=0"),
            (Then(() => Load(4, 5, 97, 98), () => Click(2, 5, key: Key.S)), "0,4=1 0,7=1 0,99=1"),
            (Then(() => Load(4, 5, 7, 99), () => Click(2, 5, key: Key.S, isRight: true)), "0,4=1 0,5=1 0,97=1"),
            (() => Occupy(9, 1), ""),
            (() => Occupy(1, 1), "1,0=0 2,0=0 0,1=0 1,1=0 2,1=0 1,2=0 2,2=0"),
        ];
        foreach (var (act, cells) in cases)
        {
            ctrl.Init();
            act();
            Assert.Equal(cells, string.Join(' ', ctrl.GetBubbles().Select(bubble => $"{bubble.x},{bubble.y}={bubble.c}")));
        }

        // The pointer finds its cell on a board that is zoomed out and scrolled to its end.
        ctrl.Init();
        foreach (var key in new[] { Key.Left, Key.Down })
        {
            using var held = host.Hold(key);
            host.Run(3);
        }

        Click(9, 99);
        Assert.Equal(0.5f, ctrl.board.Zoom);
        Assert.Equal([(9, 99)], ctrl.GetBubbles().Select(bubble => (bubble.x, bubble.y)));

        Action Then(Action first, Action second) => first + second;

        // S shifts rows by two from the clicked one. With a left click on row 5, row 97 becomes 99
        // and row 98 falls off the end; a right click removes row 5 and brings 7 up to 5.
        void Load(params int[] rows) => ctrl.LevelLoad(new() { bubbles = [.. rows.Select(y => new Bubble(0, y, Green, 0))] });

        void Occupy(int x, int y)
        {
            ctrl.currentBubble = new Bubble(0, 0, 0, BubbleType.Wolf);
            // A wolf fills its cell and the six around it, so at 9,1, the end of a ten-cell row,
            // nothing is placed.
            ctrl.OnOccupyBubble(new(x, y));
        }
    });
}
