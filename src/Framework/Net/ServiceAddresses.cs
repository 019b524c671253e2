using System.Net.NetworkInformation;

namespace Shopvane;

/// <summary>The addresses of the services outside the game. If one is empty, the game does without that service.</summary>
public sealed record ServiceAddresses
{
    private static readonly PerRun<ServiceAddresses> Present = new(() => new ServiceAddresses());

    public static ServiceAddresses Current
    {
        get => Present.Value;
        set => Present.Value = value;
    }

    /// <summary>A web folder with the values that steer the game; ends with "/".</summary>
    public string RuntimeValues { get; init; } = "";

    /// <summary>The game's web server, without a path.</summary>
    public string WebServer { get; init; } = "";

    /// <summary>The web server of the overseas edition, without a path.</summary>
    public string WebServerAbroad { get; init; } = "";

    /// <summary>The server that gives players their accounts; ends with "/". Empty where the publisher does that.</summary>
    public string AccountServer { get; init; } = "";

    /// <summary>The gate of the game's logic server as "host:port".</summary>
    public string GameServer { get; init; } = "";

    /// <summary>The gate of the overseas edition.</summary>
    public string GameServerAbroad { get; init; } = "";

    /// <summary>The hosts that the gate may send players to; if empty, any host.</summary>
    public IReadOnlyCollection<string> GameServerHosts { get; init; } = [];

    /// <summary>The service that keeps copies of saved games, and texts for other players; without a "/" at its end.</summary>
    public string Storage { get; init; } = "";

    /// <summary>Takes all calls to our own services, such as signing in or reading messages.</summary>
    public string ServiceCalls { get; init; } = "";

    /// <summary>Takes lines of the log about what goes wrong. Empty unless a settings file names one.</summary>
    public string LogLines { get; init; } = "";

    /// <summary>A web folder with what we publish for all players; ends with "/".</summary>
    public string Published { get; init; } = "";

    /// <summary>The host that may see the player's token.</summary>
    public string MainHost { get; init; } = "";

    /// <summary>The service that keeps guilds; without a "/" at its end.</summary>
    public string Guilds { get; init; } = "";

    /// <summary>The service that keeps leaderboards; without a "/" at its end.</summary>
    public string Leaderboards { get; init; } = "";

    /// <summary>The advertising engine; empty for none.</summary>
    public string AdEngine { get; init; } = "";

    /// <summary>The folder for copies of saved games, if the player has chosen one.</summary>
    public string StorageFolder { get; init; } = "";

    /// <summary>Keeps the copies in another folder from now on.</summary>
    public Action<string>? MoveStorage { get; init; }

    /// <summary>Shared with the storage service, which recognizes its games by it.</summary>
    public string StorageSecret { get; init; } = "";

    /// <summary>The online shop's service, where it isn't among <see cref="ServiceCalls"/>; ends with "/".</summary>
    public string OnlineShop { get; init; } = "";

    /// <summary>The online shop's service, if it has a separate address for each kind of question.</summary>
    public string OnlineShopEndpoints { get; init; } = "";

    /// <summary>Shared with the online shop's service: both use it to sign what the player gets.</summary>
    public string ReceiptKey { get; init; } = "";

    /// <summary>Whether the computer has a network connection at all.</summary>
    public Func<bool> IsNetworkOpen { get; init; } = NetworkInterface.GetIsNetworkAvailable;
}
