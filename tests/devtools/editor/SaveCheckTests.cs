/*
 * Feeds small levels to SaveCheck and compares the faults it reports. The first test adds one
 * bubble to a sound sample under a given mission and looks at the first fault's message; the
 * second makes several conditions contradict each other and expects the titles of all faults in
 * order.
 */
using static Puzzle.BubbleType;

namespace Tests;

public class SaveCheckTests
{
    /// <summary>
    /// A null message means that no fault may be found. Colors are read by digit: 10 stays within
    /// the sample's red and green, while 20 brings in a third color against the two that are set.
    /// </summary>
    [Theory]
    [InlineData(Mission.AllBurst, Normal, 10, 5, 4, null)]
    [InlineData(Mission.AllBurst, Normal, 20, 5, 4, "종류가 3개 존재하고, 설정에는 2개")]
    [InlineData(Mission.AllBurst, GhostDisable, 99, 5, 4, null)]
    [InlineData(Mission.AllBurst, Baby, 0, 5, 4, "1개의 아기가")]
    [InlineData(Mission.GetBaby, Carrot, 0, 5, 4, "1개의 당근이")]
    [InlineData(Mission.GetCarrot, Wolf, 0, 5, 4, "1개의 늑대가")]
    [InlineData(Mission.KillWolf, Normal, 0, 5, 4, "늑대가 없거나")]
    [InlineData(Mission.KillWolf, Wolf, 0, 8, 3, null)]
    [InlineData(Mission.KillWolf, Wolf, 0, 9, 3, "six empty cells")]
    [InlineData(Mission.KillWolf, Wolf, 0, 2, 1, "six empty cells")]
    public void AMistakeIsNamed(Mission mission, BubbleType type, int color, int x, int y, string? message)
    {
        var level = SampleLevels.Make("r r g");
        // The wolf needs six empty cells around it: 8,3 has them, 9,3 is at the end of its row,
        // and 2,1 touches the sample's bubbles.
        level.bubbles = [.. level.bubbles, new Bubble(x, y, color, type)];
        level.clearCondition = new ClearCondition
        {
            isGetBaby = mission == Mission.GetBaby,
            isGetCarrot = mission == Mission.GetCarrot,
            isKillWolf = mission == Mission.KillWolf,
            wolfTurn = 3,
            wolfBubbleCount = 1,
        };

        var told = SaveCheck.Faults(level).FirstOrDefault()?.Message;

        Assert.True(message == null ? told == null : told?.Contains(message) == true, told);
    }

    [Fact]
    public void ConditionsThatContradictEachOtherAreAllFound()
    {
        var level = SampleLevels.Make("r g");
        // Color 0 and item 3 are listed twice, start color 4 is not among the colors, and the star
        // scores fall from 20 to 0.
        level.boardCondition = new() { color = [0, 0], item = [3, 0, 3], startColor = [4], starScore = [20, 0, 0] };

        Assert.Equal(["컬러 중복", "아이템 중복", "존재하지 않음", "컬러 체크", "스타카운트"], SaveCheck.Faults(level).Select(fault => fault.Title));
    }
}
