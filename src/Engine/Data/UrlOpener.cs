using System.Runtime.CompilerServices;

namespace Shopvane.Engine;

/// <summary>Shows pages in the player's browser. Addresses come from outside too, so only web pages are ever opened.</summary>
public static class UrlOpener
{
    private static readonly StrongBox<Action<string>?> Browser = new();

    /// <summary>What really opens a page: the window's host, or a test's list.</summary>
    public static Action<string>? Open
    {
        set => Browser.Value = value;
    }

    /// <summary>False for what is no absolute http or https address, and without a browser.</summary>
    public static bool Show(string? address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps)
        {
            Log.Warning($"'{address}' is no web page");
            return false;
        }
        Browser.Value?.Invoke(uri.AbsoluteUri);
        return Browser.Value != null;
    }

    /// <summary>Shows a folder of the game's own in the player's file manager.</summary>
    public static void ShowFolder(string folder)
    {
        Directory.CreateDirectory(folder);
        Browser.Value?.Invoke(new Uri(folder).AbsoluteUri);
    }

    /// <summary>Shows where the player can turn on the network. Systems without such a page show nothing.</summary>
    public static void ShowNetworkSettings()
    {
        if (OperatingSystem.IsWindows())
            Browser.Value?.Invoke("ms-settings:network");
        else if (OperatingSystem.IsMacOS())
            Browser.Value?.Invoke("x-apple.systempreferences:com.apple.Network-Settings.extension");
    }
}
