namespace QuibBloom;

// Between a level's record and the panel's values.
public sealed partial class EditLevelConditions
{
    internal const int BoosterSlots = 3;

    internal void Take(Data.Level level)
    {
        var clear = level.clearCondition;
        var board = level.boardCondition;
        move = clear.moveCount;
        color = Array.ConvertAll(board.color ?? [], code => (BubbleColor)code);
        author = level.author ?? "";
        isHardLevel = level.isHardLevel;
        fixedBubble = Array.ConvertAll(board.startColor ?? [], code => (BubbleColor)code);
        starCount = Filled(board.starScore, LevelTool.MaxStars);
        clearType = clear switch
        {
            { isAllBurst: true } => EditClearType.AllBurst,
            { isGetBaby: true } => EditClearType.GetBaby,
            { isKillWolf: true } => EditClearType.KillWolf,
            { isGetCarrot: true } => EditClearType.GetCarrot,
            _ => clearType,
        };
        wolfTurn = clear.wolfTurn;
        wolfBubbleCount = clear.wolfBubbleCount;
        items = Array.ConvertAll(Filled(board.item, BoosterSlots), code => (BubbleItems)code);
    }

    /// <summary>The level shares its star scores with the panel, which so shows what a save has worked out.</summary>
    internal Data.Level MakeLevel(Bubble[] layout)
    {
        var isWolf = clearType == EditClearType.KillWolf;
        int Wanted(EditClearType mission, BubbleType piece) => clearType == mission ? layout.CountOf(piece) : 0;
        return new Data.Level
        {
            author = author,
            bubbles = layout,
            isHardLevel = isHardLevel,
            clearCondition = new ClearCondition
            {
                moveCount = move,
                isAllBurst = clearType == EditClearType.AllBurst,
                isGetBaby = clearType == EditClearType.GetBaby,
                getBabyCount = Wanted(EditClearType.GetBaby, BubbleType.Baby),
                isKillWolf = isWolf,
                wolfTurn = isWolf ? wolfTurn : 0,
                wolfBubbleCount = isWolf ? wolfBubbleCount : 0,
                isGetCarrot = clearType == EditClearType.GetCarrot,
                getCarrotCount = Wanted(EditClearType.GetCarrot, BubbleType.Carrot),
                carrotTotalCount = Wanted(EditClearType.GetCarrot, BubbleType.Carrot),
            },
            boardCondition = new BoardCondition
            {
                color = Array.ConvertAll(color, value => (int)value),
                startColor = fixedBubble.Length == 0 ? null : Array.ConvertAll(fixedBubble, value => (int)value),
                starScore = starCount,
                item = Array.ConvertAll(items, value => (int)value),
            },
        };
    }

    // The panel has a control for each place, whatever a text written by hand holds.
    static int[] Filled(int[]? values, int length)
    {
        Array.Resize(ref values, length);
        return values;
    }
}
