namespace QuibBloom;

/// <summary>A working copy of one table of odds, and the geometry that ties its slots to the wheel's angle.</summary>
public sealed class SpinOdds(IReadOnlyList<DailySpinInfo> slots)
{
    /// <summary>As many as a <see cref="DailySpinInfoList.SpinRate"/> has items and the wheel's pictures have fields.</summary>
    public const int MAX_COUNT = 8;
    public const float SlotDegrees = 360f / MAX_COUNT;

    readonly int[] probabilities = [.. slots.Select(slot => slot.probability)];

    public IReadOnlyList<DailySpinInfo> Slots => slots;

    /// <summary>The slot under the pointer when the wheel has that rotation.</summary>
    public static int GetRewardIndex(float rotation) => Math.Min((int)(WithinTurn(rotation) / SlotDegrees), MAX_COUNT - 1);

    /// <summary>More than a turn forwards, to rest near the middle or the end of the slot that begins at that angle.</summary>
    public static float RunOutDegrees(float rotation, float elementAngle)
    {
        var ahead = WithinTurn(elementAngle - WithinTurn(rotation));
        return ahead + 360 + SlotDegrees * (ahead > 180 ? 8 : 4) / 9;
    }

    public static float WithinTurn(float degrees) => degrees - 360 * MathF.Floor(degrees / 360);

    /// <summary>Draws a slot by the weights; the first when they are all 0.</summary>
    /// <param name="angle">Where that slot begins.</param>
    public int GetRandomElement(out float angle)
    {
        var lot = ZNTool.Rand(0, probabilities.Sum());
        var index = Math.Max(Array.FindIndex(probabilities, weight => (lot -= weight) < 0), 0);
        angle = index * SlotDegrees;
        return index;
    }

    public void KeepOnly(int index)
    {
        for (var other = 0; other < MAX_COUNT; other++)
        {
            probabilities[other] = other == Math.Clamp(index, 0, MAX_COUNT - 1) ? probabilities[other] : 0;
        }
    }
}
