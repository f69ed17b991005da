/*
 * Lists the reasons why a level can't be saved, each with the texts of an alert. Faults collects
 * the colours and cells in use on the board, then fills one array in order of precedence, with the
 * rules of the level's mission from OfMission in the middle. If gives null for a rule that is
 * kept, and those nulls are dropped at the end, so a level without mistakes gives an empty
 * sequence.
 */
namespace QuibBloom;

/// <summary>The mistakes for which the editor refuses to save a level. <see cref="LevelCheck"/> asks more of one.</summary>
static class SaveCheck
{
    const string Wolves = "{0}개의 늑대가 존재한다.";
    const string Carrots = "{0}개의 당근이 존재한다.";
    const string Babies = "아기가 {0}개 존재한다.";

    /// <summary>The texts of an alert.</summary>
    public sealed record Fault(string Title, string Message, string Button);

    /// <summary>The first one is what the designer is told.</summary>
    public static IEnumerable<Fault> Faults(Data.Level level)
    {
        var layout = level.bubbles;
        var board = level.boardCondition;
        // Missing lists count as empty: without colours, a coloured bubble on the board is a
        // fault, while missing star scores pass the test of their order.
        var colors = board.color ?? [];
        var stars = board.starScore ?? [];
        // Pieces without a colour of their own give null and drop out here. A Normal bubble with
        // the two-colour code 42 counts as colour 4.
        var onBoard = layout.Select(ColorOf).OfType<int>().Distinct().ToList();
        var taken = layout.Select(bubble => new Point(bubble.x, bubble.y)).ToHashSet();
        // The whole array is evaluated at the call, so each rule must bear an empty layout. The
        // count of colours comes before the missing ones: colours 0 and 1 on the board against 0
        // and 2 in the settings pass the count, and then 1 is reported. Equal star scores, such as
        // 100, 100, 200, count as ascending.
        Fault?[] faults =
        [
            If(layout.Length == 0, "보드", "보드에 버블이 존재하지 않음.", "멍청이......"),
            If(Repeats(colors), "컬러 중복", "설정에 컬러값 중복.", "바보"),
            If(Repeats((board.item ?? []).Where(item => item != (int)BubbleItems.None)), "아이템 중복", "설정에 아이템값 중복.", "바보"),
            .. OfMission(level.clearCondition, layout),
            If(onBoard.Count > colors.Length, "에베베베",
                $"보드에 컬러종류가 {onBoard.Count}개 존재하고, 설정에는 {colors.Length}개로 되어있다.", "잘좀해!"),
            .. onBoard.Except(colors).Select(color => new Fault("존재하지 않음", $"보드에 {(BubbleColor)color} 컬러가 존재.", "(영어)바보!")),
            If((board.startColor ?? []).Except(colors).Any(), "컬러 체크", "Fixed 컬러에 Color에 없는 색이 존재합니다.", "체크할게요"),
            If(!stars.SequenceEqual(stars.Order()), "스타카운트", "스타카운트가 오름차순이 아니에요.", "체크할게요"),
            If(layout.WolfBody().Exists(cell => !Coordinate.IsValid(cell) || taken.Contains(cell)),
                "Wolf", "The wolf needs six empty cells around him, all on the board.", "OK"),
        ];
        return faults.OfType<Fault>();
    }

    static Fault?[] OfMission(ClearCondition clear, Bubble[] layout)
    {
        // Faults a piece that has no place in the mission; its count fills the {0} of the message.
        Fault? Stray(BubbleType piece, string title, string message, string button) =>
            If(layout.CountOf(piece) > 0, title, string.Format(message, layout.CountOf(piece)), button);

        // Any mission not named here gets the carrot rules, which forbid wolves and babies.
        return clear.GetMission() switch
        {
            Mission.AllBurst =>
            [
                Stray(BubbleType.Baby, "모든 버블 터트리기", "{0}개의 아기가 존재한다.", "바보"),
                Stray(BubbleType.Wolf, "모든 버블 터트리기", Wolves, "바보"),
                Stray(BubbleType.Carrot, "모든 버블 터트리기", Carrots, "바보"),
            ],
            Mission.GetBaby =>
                [Stray(BubbleType.Wolf, "아기 구하기", Wolves, "멍청이"), Stray(BubbleType.Carrot, "아기 구하기", Carrots, "바보")],
            Mission.KillWolf =>
            [
                If(layout.CountOf(BubbleType.Wolf) != 1, "늑대 죽이기", "보스레벨에 늑대가 없거나, 2마리 이상있다.", "잘좀해!"),
                Stray(BubbleType.Baby, "늑대 죽이기", Babies, "잘좀해!"),
                Stray(BubbleType.Carrot, "늑대 죽이기", Carrots, "바보"),
                If(clear.wolfTurn == 0 || clear.wolfBubbleCount == 0, "늑대 죽이기", "턴이나 버블이 존재he야한다.", "바보"),
            ],
            _ => [Stray(BubbleType.Wolf, "당근 모으기", Wolves, "멍청이"), Stray(BubbleType.Baby, "당근 모으기", Babies, "잘좀해!")],
        };
    }

    /// <summary>Of a bubble with two colours only the higher one counts.</summary>
    static int? ColorOf(Bubble bubble) => (BubbleType)bubble.t switch
    {
        _ when bubble.c == ColorCode.Random => null,
        BubbleType.Normal => bubble.c >= 10 ? bubble.c / 10 : bubble.c,
        BubbleType.GhostEnable or BubbleType.GhostDisable or BubbleType.Baby => bubble.c,
        _ => null,
    };

    /// <summary>
    /// Empty booster slots may repeat, so the caller takes out None first.
    /// </summary>
    static bool Repeats(IEnumerable<int> values) => values.CountBy(value => value).Any(entry => entry.Value > 1);

    /// <summary>
    /// The texts are built before the call even when the rule is kept, so they must not depend on
    /// the failure.
    /// </summary>
    static Fault? If(bool fails, string title, string message, string button) => fails ? new(title, message, button) : null;
}
