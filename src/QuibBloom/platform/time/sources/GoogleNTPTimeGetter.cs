/*
 * Asks a time server over UDP and turns its reply into a UTC moment. GetTime starts Exchange on
 * the thread pool as the only request; Exchange finds the server's IPv4 address, sends one packet
 * and waits for the answer. ParseNetworkTime then reads the time from that packet, and a missing
 * answer becomes a failed result.
 */
using System.Buffers.Binary;
using System.Net.Sockets;

namespace QorvModule.TimeUtility.Implements;

/// <summary>One exchange with an NTP server.</summary>
/// <param name="url">"udp://host", with a port if it is not the usual one.</param>
public sealed class GoogleNTPTimeGetter(string url) : BaseTimeGetter
{
    const int UsualPort = 123;
    const int PacketBytes = 48;
    const byte Version3Client = 0x1B;
    const int TransmitTimeOffset = 40;
    const int ReceiveTimeoutMilliseconds = 500;

    static readonly DateTime Epoch = new(1900, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    public static (bool isSuccess, DateTime time) ParseNetworkTime(byte[] packet)
    {
        ulong seconds = BinaryPrimitives.ReadUInt32BigEndian(packet.AsSpan(TransmitTimeOffset));
        ulong fraction = BinaryPrimitives.ReadUInt32BigEndian(packet.AsSpan(TransmitTimeOffset + sizeof(uint)));
        // Both halves are 64 bits wide here, so multiplying by 1000 cannot overflow. The fraction
        // counts 2^32 parts of a second: 0x80000000 * 1000 >> 32 gives 500 ms.
        var milliseconds = (long)(seconds * 1000 + ((fraction * 1000) >> 32));
        return milliseconds == 0 ? (false, WallClock.UtcNow) : (true, Epoch + TimeSpan.FromMilliseconds(milliseconds));
    }

    public static uint SwapEndianness(uint x) => BinaryPrimitives.ReverseEndianness(x);

    public override async Task<(bool isSuccess, DateTime time, float jumpSec)> GetTime()
    {
        // The socket calls block, hence Task.Run. A newer request ends this wait with an
        // OperationCanceledException, while the exchange itself runs on.
        if (await AsOnlyRequest(Task.Run(Exchange)) is not { } packet)
        {
            return default;
        }

        var (isSuccess, time) = ParseNetworkTime(packet);
        return (isSuccess, time, 0);
    }

    async Task<byte[]?> Exchange()
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var server)
            || await WebRequestHelper.FindIPv4(server.Host) is not { } address)
        {
            return null;
        }

        try
        {
            var packet = new byte[PacketBytes];
            packet[0] = Version3Client;
            using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            socket.ReceiveTimeout = ReceiveTimeoutMilliseconds;
            // Port is -1 for a scheme without a default, such as udp.
            socket.Connect(address, server.Port < 0 ? UsualPort : server.Port);
            socket.Send(packet);
            return socket.Receive(packet) == PacketBytes ? packet : null;
        }
        catch (SocketException)
        {
            return null;
        }
    }
}
