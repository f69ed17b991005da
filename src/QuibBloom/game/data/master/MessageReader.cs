using System.Text;

namespace QuibBloom;

/// <summary>
/// Steps through the fields of one protocol-buffers message. A library does the same, but loading and compiling it costs start-up
/// more than reading the whole master file with this does.
/// </summary>
sealed class MessageReader(byte[] bytes, int position, int end)
{
    public const int VarintWire = 0;
    public const int BytesWire = 2;

    const int Fixed64Wire = 1, Fixed32Wire = 5;

    int start;

    /// <summary>The number of the current field.</summary>
    public int Field { get; private set; }

    public int Int { get; private set; }

    public bool Bool => Int != 0;

    public string Text => Encoding.UTF8.GetString(bytes, start, position - start);

    public ArraySegment<byte> Bytes => new(bytes, start, position - start);

    public MessageReader Message => new(bytes, start, position);

    /// <exception cref="InvalidDataException">The field reaches past the message's end, or is no field.</exception>
    public bool Next()
    {
        if (position == end)
        {
            return false;
        }

        var tag = ReadVarint();
        Field = tag >> 3;
        Int = (tag & 7) is VarintWire or BytesWire ? ReadVarint() : 0;
        var length = (tag & 7) switch
        {
            VarintWire => 0,
            BytesWire => Int,
            Fixed64Wire => 8,
            Fixed32Wire => 4,
            _ => -1,
        };
        if (length < 0 || length > end - position)
        {
            throw Broken();
        }

        start = position;
        position += length;
        return true;
    }

    int ReadVarint()
    {
        long value = 0;
        for (var shift = 0; shift < 64 && position < end; shift += 7)
        {
            var part = bytes[position++];
            value |= (long)(part & 0x7f) << shift;
            if (part < 0x80)
            {
                return (int)value;
            }
        }

        throw Broken();
    }

    InvalidDataException Broken() => new($"it is cut off or damaged at byte {position}");
}
