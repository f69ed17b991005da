namespace Puzzle;

/// <summary>Any number of colours, one bit for each <see cref="BubbleColor"/>.</summary>
[Flags]
public enum ColorSet : byte { None = 0, Red = 1, Green = 2, Blue = 4, Yellow = 8, Purple = 16, Orange = 32, All = 63 }

/// <summary>Between sets, single colours and the codes of the level files.</summary>
public static class ColorSets
{
    public static ColorSet ToSet(this BubbleColor color) => (ColorSet)(1 << (int)color);

    /// <summary>The colours that a code names; none for <see cref="ColorCode.Random"/>.</summary>
    public static ColorSet FromCode(int code) =>
        ColorCode.IsSingle(code) ? (ColorSet)(1 << code)
        : ColorCode.IsPair(code) ? (ColorSet)(1 << (code / 10) | 1 << (code % 10))
        : ColorSet.None;

    public static int Count(this ColorSet colors) => BitOperations.PopCount((uint)colors);

    public static BubbleColor First(this ColorSet colors) => (BubbleColor)BitOperations.TrailingZeroCount((uint)colors);

    public static BubbleColor Last(this ColorSet colors) => (BubbleColor)BitOperations.Log2((uint)colors);
}
