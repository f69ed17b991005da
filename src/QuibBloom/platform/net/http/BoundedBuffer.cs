namespace QorvModule.Network;

/// <summary>
/// Takes what comes from outside, which may be endless by mistake or by malice, and unpacks to a thousand times its size.
/// </summary>
sealed class BoundedBuffer : MemoryStream
{
    const int MostBytes = 32 << 20;

    /// <exception cref="InvalidDataException">It is more than any of our servers sends.</exception>
    public override void Write(byte[] buffer, int offset, int count)
    {
        if (Length + count > MostBytes)
        {
            throw new InvalidDataException($"This is too long: more than {MostBytes} bytes.");
        }

        base.Write(buffer, offset, count);
    }
}
