using System.Runtime.CompilerServices;

namespace Shopvane.Engine;

/// <summary>Shows pages in the player's browser. Some addresses come from outside, so only web pages are opened.</summary>
public static class UrlOpener
{
    private static readonly StrongBox<Action<string>?> Browser = new();

    /// <summary>Opens an address. Set by the window's host or a test.</summary>
    public static Action<string>? OpenWith
    {
        set => Browser.Value = value;
    }

    /// <summary>False when this is no absolute http or https address, or there is no browser.</summary>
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
        // Windows misreads the address of a folder with Chinese letters, which the player's name may bring into it.
        Browser.Value?.Invoke(OperatingSystem.IsWindows() ? folder : new Uri(folder).AbsoluteUri);
    }

    /// <summary>Opens the system's network settings. Does nothing on systems without such a page.</summary>
    public static void ShowNetworkSettings()
    {
        if (OperatingSystem.IsWindows())
            Browser.Value?.Invoke("ms-settings:network");
        else if (OperatingSystem.IsMacOS())
            Browser.Value?.Invoke("x-apple.systempreferences:com.apple.Network-Settings.extension");
    }
}
