using System.Net;
using System.Net.Sockets;
using System.Text.RegularExpressions;

namespace Shopvane;

/// <summary>Finds out where a server is.</summary>
public static partial class Ipv6Util
{
    /// <summary>Waits for the system's answer. An unknown name is returned as it is.</summary>
    public static void GetIPAddress(string hostName, out string ip, out AddressFamily family)
    {
        (ip, family) = (hostName, AddressFamily.InterNetwork);
        try
        {
            var address = Dns.GetHostAddresses(hostName).First();
            (ip, family) = ($"{address}", address.AddressFamily);
        }
        catch (Exception e) when (e is SocketException or ArgumentException or InvalidOperationException)
        {
            QxLog.Info("GetIPAddress error: " + e.Message);
        }
    }

    /// <summary>Whether a text holds an address of the older form, such as 1.2.3.4.</summary>
    public static bool IsIPAddress(string hostOrip) => Address().IsMatch(hostOrip);

    [GeneratedRegex(@"\b\d{1,3}\.\d{1,3}\.\d{1,3}\.\d{1,3}\b")]
    private static partial Regex Address();
}
