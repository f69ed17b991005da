using System.Globalization;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace QorvPlatform;

/// <summary>What the operating system says about this machine and its user.</summary>
public static class DeviceInfo
{
    /// <summary>The code that ISO 3166 leaves for a country that is not known.</summary>
    public const string UnknownRegion = "ZZ";

    internal const int BytesPerMegabyte = 1 << 20;

    const float NominalDpi = 96;
    const double NetworkAnswerSeconds = 2;

    static double nextNetworkLook = double.MinValue;
    static volatile bool isAnyInterfaceUp;

    /// <summary>Some network is up; whether a server answers is another matter.</summary>
    public static bool IsNetworkReachable => NetworkProbe();

    /// <summary>A headless run must not depend on the machine's cables, so it counts as online until told otherwise.</summary>
    public static Func<bool> NetworkProbe { get; set; } = () => Application.IsHeadless || IsAnyInterfaceUp();

    public static string OperatingSystemName => RuntimeInformation.OSDescription;

    public static string Model => $"{OperatingSystemName} ({RuntimeInformation.OSArchitecture})";

    public static int SystemMemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / BytesPerMegabyte);

    /// <summary>As far as the window can tell, and the density that desktops lay out for where there is none.</summary>
    public static float Dpi => View.Dpi > 0 ? View.Dpi : NominalDpi;

    /// <summary>Two upper-case letters.</summary>
    public static string Region => SystemRegion() is { Length: 2 } and not "IV" and var code ? code : UnknownRegion;

    // Reachability checks ask in every frame, and the system reads through all its interfaces to answer.
    // So they get the last answer while another core fetches the next. Whoever asks after a pause waits for a new one.
    static bool IsAnyInterfaceUp()
    {
        if (Time.RealSinceStart - nextNetworkLook is >= 0 and var overdue)
        {
            nextNetworkLook = Time.RealSinceStart + NetworkAnswerSeconds;
            var areServersLocal = Servers.AreLocal;
            if (overdue < NetworkAnswerSeconds)
            {
                Frame.InBackground(() => LookAtNetwork(areServersLocal)).Forget();
            }
            else
            {
                LookAtNetwork(areServersLocal);
            }
        }

        return isAnyInterfaceUp;
    }

    static void LookAtNetwork(bool areServersLocal) =>
        isAnyInterfaceUp = areServersLocal || NetworkInterface.GetIsNetworkAvailable();

    static string? SystemRegion()
    {
        try
        {
            // Windows has a home-country setting of its own; elsewhere the locale is all there is.
            var region = OperatingSystem.IsWindows() && !Application.IsHeadless
                ? RegionInfo.CurrentRegion
                : new RegionInfo(CultureInfo.CreateSpecificCulture(CultureInfo.CurrentCulture.Name).Name);
            return region.TwoLetterISORegionName.ToUpperInvariant();
        }
        catch (ArgumentException)
        {
            // LANG=C, or a language without a country.
            return null;
        }
    }
}
