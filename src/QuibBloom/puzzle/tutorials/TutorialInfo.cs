/*
 * Holds the table of level hints and the words that its rows are written in. Three factories fill
 * in the usual settings of a row, and a "with" after one changes what differs for that level.
 * GetTutorial takes the first row with the asked number and gives null for a level without one,
 * such as 6. Hints for boosters are not in the table: GetItemTutorialNumber finds the booster and
 * asks ItemTutorialInfoList for its opening level. TutorialPopupHandler turns the strings of
 * Layout and Target into what is shown.
 */
namespace QuibBloom;

/// <summary>The hints that open certain levels.</summary>
public static class TutorialInfo
{
    public enum ArrowDirection
    {
        Up,
        Down,
        RightUp,
        RightDown,
        Left,
        None,
    }

    /// <summary>
    /// The first number of a row is the level; AtBubble follows it with column and row. The "with"
    /// is applied to a finished record, so it wins over the factory: level 1 gets maskSize 2 where
    /// AtBubble had set 1.
    /// </summary>
    public static IReadOnlyList<Tutorial> tutorials { get; } =
    [
        AtBubble(1, 5, 6, "Tap here to pop the bubbles!") with { maskSize = 2, isShowBg = false },
        At(2, Target.Mission, ArrowDirection.RightUp, "Save all the baby quibs\nto win!"),
        At(3, Target.Box, ArrowDirection.None, "Tap bubble box to\nswitch bubbles!") with { isFinger = true },
        At(4, Target.LeftWall, ArrowDirection.Left, "Bounce off walls\nto pop the bubbles!")
            with { isDirection = true, isShowBg = false },
        AtBubble(5, 5, 8, "Throw any bubble\nat carrot to pop them!"),
        AtBubble(11, 5, 12, "Metal bubbles are\nunbreakable so pop\nBubbles to drop them!"),
        AtBubble(13, 5, 14, "Fire explodes when popped!"),
        AtBubble(16, 4, 25, "Firecracker remove\n5 bubbles vertically\nwhen popped!"),
        AtBubble(18, 5, 17, "Lightning remove\na row of bubbles\nwhen popped!"),
        AtBubble(20, 5, 6, "Pop all the bubbles around\nthe wolf to drop him!")
            with { arrowDirection = ArrowDirection.Left, maskSize = 2 },
        Pictured(21, "img_TutorialPopup_Combo", "Streak fill the combo gauge\nand use powerful boosts!"),
        AtBubble(31, 3, 11, "Pop bubbles next to a\nFrozen bubble to thaw\nits ice layer!"),
        AtBubble(71, 5, 19, "Spike Bubbles will pop\nany unmatched bubbles\nthat touch them!"),
        AtBubble(131, 5, 20, "The morph Bubble changes\ncolor every move!") with { arrowDirection = ArrowDirection.None },
        AtBubble(191, 4, 17, "Look! New bubble colors!\nPop them!") with { arrowDirection = ArrowDirection.None },
        Pictured(221, "img_TutorialPopup_Ghost", "When the ghost is transparent\nyou can't match it!"),
        Pictured(281, "img_TutorialPopup_cloud",
            "Clouds can hold up other bubbles.\nPop them to drop everything\nthey're touching!"),
        AtBubble(341, 5, 21, "Hit wood blocks with\nany bubble to weaken\nand break it!"),
        AtBubble(401, 5, 26, "Check out the Switch spike!\nIt becomes dangerously\nspiky every other shot!"),
        AtBubble(521, 5, 18, "Don't pop the Minus Bubble\nor you will lose 2 of your\nsupply bubbles!"),
        AtBubble(611, 5, 24, "Duo Bubbles must be\nmatched twice!!"),
        AtBubble(641, 5, 28, "When Paint Bubble matched,\ncolor of surrounding bubble\nchanges randomly."),
    ];

    /// <param name="num">The level's number as the player sees it, from 1.</param>
    public static Tutorial? GetTutorial(int num) => tutorials.FirstOrDefault(tutorial => tutorial.num == num);

    /// <summary>The number (from 1) of the first level with a button for this <see cref="BubbleItems"/>; -1 for others.</summary>
    public static int GetItemTutorialNumber(int item) =>
        Array.Find(Booster.All, booster => (int)booster.Item == item) is { } asked
            ? ItemTutorialInfoList.Instance.OpeningLevelOf(asked.Id)
            : -1;

    /// <summary>
    /// The base of the small hints: a hole of radius 2 in the full dark. Picture and title stay
    /// empty, since the popup reads them only in the other layouts.
    /// </summary>
    static Tutorial At(int num, string target, ArrowDirection arrow, string message) =>
        new(num, Layout.Small, "", "", message, target, arrow,
            isFinger: false, isDirection: false, Point.Empty, isMask: true, maskSize: 2, isShowBg: true);

    /// <summary>
    /// Starts from At, then adds the cell and narrows the hole to 1 for a single bubble. A hint
    /// about a bubble and its neighbours sets maskSize back to 2, as level 20 does.
    /// </summary>
    static Tutorial AtBubble(int num, int column, int row, string message) =>
        At(num, Target.Bubble, ArrowDirection.Up, message) with { point = new(column, row), maskSize = 1 };

    /// <summary>
    /// Has no target, so there is no hole to cut: isMask false with isShowBg true makes the popup
    /// dim the scene with its plain curtain instead of the spotlight.
    /// </summary>
    internal static Tutorial Pictured(int num, string picture, string message) =>
        new(num, Layout.Full, picture, "Check it!", message, Target.None, ArrowDirection.None,
            isFinger: false, isDirection: false, Point.Empty, isMask: false, maskSize: 1, isShowBg: true);

    /// <summary>The values of <see cref="Tutorial.popupType"/>.</summary>
    public static class Layout
    {
        /// <summary>
        /// Shows message in the speech bubble, and a tap closes it.
        /// </summary>
        public const string Small = "small";
        /// <summary>
        /// Shows the panel with title, picture and OK button; the speech bubble and the tap area
        /// are switched off.
        /// </summary>
        public const string Full = "full";
        /// <summary>
        /// Uses the speech bubble too, but its words are made from spriteName and message is not
        /// read.
        /// </summary>
        public const string Middle = "middle";
    }

    /// <summary>The values of <see cref="Tutorial.arrowType"/>; a booster's id stands for its button.</summary>
    public static class Target
    {
        /// <summary>
        /// Keeps the speech below its target even when that lies in the lower half of the view.
        /// </summary>
        public const string Bubble = "point";
        /// <summary>
        /// Also makes the popup pick out the baby bubbles on the board.
        /// </summary>
        public const string Mission = "mission";
        /// <summary>
        /// Limits taps to a square round the target, so that the player has to tap the box itself.
        /// </summary>
        public const string Box = "box";
        public const string LeftWall = "left";
        /// <summary>
        /// In the full layout this also hides the rays behind the picture.
        /// </summary>
        public const string None = "none";
    }

    /// <summary>One hint. In the middle layout, <c>spriteName</c> is the booster's name.</summary>
    public sealed record Tutorial(
        int num,
        string popupType,
        string spriteName,
        string title,
        string message,
        string arrowType,
        ArrowDirection arrowDirection,
        bool isFinger,
        bool isDirection,
        Point point,
        bool isMask,
        int maskSize,
        bool isShowBg);
}
