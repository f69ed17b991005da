/*
 * Converts between bubbles and a fixed-size byte form, which MasterWriter stores as a level's
 * layout field.
 */
using System.Buffers.Binary;

namespace QuibBloom;

/// <summary>A layout as bytes, five a bubble: column, row, colour code, and the type code with its low byte first.</summary>
static class PackedLayout
{
    public const int BubbleSize = 5;

    public static byte[] Pack(Bubble[] bubbles)
    {
        var bytes = new byte[bubbles.Length * BubbleSize];
        for (var i = 0; i < bubbles.Length; i++)
        {
            var slot = bytes.AsSpan(i * BubbleSize);
            // A value that does not fit throws an OverflowException instead of wrapping, so 256
            // cannot be stored as 0.
            slot[0] = checked((byte)bubbles[i].x);
            slot[1] = checked((byte)bubbles[i].y);
            slot[2] = checked((byte)bubbles[i].c);
            // A type code of 300 becomes the bytes 44 and 1.
            BinaryPrimitives.WriteUInt16LittleEndian(slot[3..], checked((ushort)bubbles[i].t));
        }

        return bytes;
    }

    public static Bubble[] Unpack(ReadOnlySpan<byte> bytes)
    {
        // The division rounds down, so 12 bytes give two bubbles and the last two bytes are
        // ignored.
        var bubbles = new Bubble[bytes.Length / BubbleSize];
        for (var i = 0; i < bubbles.Length; i++)
        {
            var slot = bytes[(i * BubbleSize)..];
            bubbles[i] = new Bubble(slot[0], slot[1], slot[2], BinaryPrimitives.ReadUInt16LittleEndian(slot[3..]));
        }

        return bubbles;
    }
}
