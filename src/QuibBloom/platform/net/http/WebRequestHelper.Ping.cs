using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace QorvModule.Network;

public static partial class WebRequestHelper
{
    public const int NoEcho = -1;

    /// <summary>The milliseconds that one ICMP echo takes, or <see cref="NoEcho"/>. This time-out is plain real time.</summary>
    public static async Task<int> CheckPing(string hostName, float timeout)
    {
        if (await FindIPv4(hostName) is not { } address)
        {
            return NoEcho;
        }

        var limit = Wait.RealSeconds(timeout);
        var echo = Task.Run(() => Echo(address, timeout));
        await Frame.Until(() => echo.IsCompleted || limit.IsDone);
        return echo.IsCompleted ? echo.Result : NoEcho;
    }

    internal static async Task<IPAddress?> FindIPv4(string hostName)
    {
        try
        {
            var addresses = hostName.Length > 0 && Servers.MayReach(hostName) ? await Dns.GetHostAddressesAsync(hostName) : [];
            return Array.Find(addresses, address => address.AddressFamily == AddressFamily.InterNetwork);
        }
        catch (Exception error) when (error is SocketException or ArgumentException)
        {
            EngineLog.Info($"The host-name lookup failed: {hostName}");
            return null;
        }
    }

    static async Task<int> Echo(IPAddress address, float timeout)
    {
        try
        {
            using var ping = new Ping();
            var reply = await ping.SendPingAsync(address, TimeSpan.FromSeconds(timeout));
            return reply.Status == IPStatus.Success ? (int)reply.RoundtripTime : NoEcho;
        }
        catch (Exception)
        {
            // Many desktops let no ordinary program send an echo, and each says so in its own way.
            return NoEcho;
        }
    }
}
