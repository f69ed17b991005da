namespace Puzzle;

/// <summary>A set of slots that remembers their order, so that it is also the queue of a flood fill.</summary>
internal sealed class SlotSet
{
    readonly bool[] present = new bool[Slots.Count];
    readonly short[] order = new short[Slots.Count];

    public int Count { get; private set; }

    public int this[int index] => order[index];

    public bool Contains(int slot) => present[slot];

    public bool Add(int slot)
    {
        if (present[slot])
        {
            return false;
        }

        present[slot] = true;
        order[Count++] = (short)slot;
        return true;
    }

    public void Clear()
    {
        foreach (var slot in order.AsSpan(0, Count))
        {
            present[slot] = false;
        }

        Count = 0;
    }
}
