using System.Net.NetworkInformation;

namespace Shopvane;

/// <summary>Where the services outside the game answer. An empty address is nobody: the game then does without.</summary>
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

    /// <summary>The same for the overseas edition.</summary>
    public string WebServerAbroad { get; init; } = "";

    /// <summary>Gives players their accounts; ends with "/". Empty where the publisher does.</summary>
    public string AccountServer { get; init; } = "";

    /// <summary>The gate of the game's logic server as "host:port".</summary>
    public string GameServer { get; init; } = "";

    /// <summary>The same for the overseas edition.</summary>
    public string GameServerAbroad { get; init; } = "";

    /// <summary>Where the gate may send players, by host; empty lets it name any.</summary>
    public IReadOnlyCollection<string> GameServerHosts { get; init; } = [];

    /// <summary>Keeps a copy of the saved game, and texts for other players; without a "/" at its end.</summary>
    public string Storage { get; init; } = "";

    /// <summary>Takes the calls of our services, from signing in to what others wrote.</summary>
    public string ServiceCalls { get; init; } = "";

    /// <summary>Wants to hear what goes wrong; nobody does unless a file names it.</summary>
    public string LogLines { get; init; } = "";

    /// <summary>A web folder with what we publish for all players; ends with "/".</summary>
    public string Published { get; init; } = "";

    /// <summary>The host that may see the player's token.</summary>
    public string MainHost { get; init; } = "";

    /// <summary>Keeps guilds; without a "/" at its end, as the next one.</summary>
    public string Guilds { get; init; } = "";

    /// <summary>Keeps who is the best at what.</summary>
    public string Leaderboards { get; init; } = "";

    /// <summary>The advertising engine; empty for none.</summary>
    public string AdEngine { get; init; } = "";

    /// <summary>Where the copies lie, when that is a folder of the player's choice.</summary>
    public string StorageFolder { get; init; } = "";

    /// <summary>Keeps them in another folder from now on.</summary>
    public Action<string>? MoveStorage { get; init; }

    /// <summary>Shared with the storage service, which knows its games by it.</summary>
    public string StorageSecret { get; init; } = "";

    /// <summary>The online shop's service, where it isn't among <see cref="ServiceCalls"/>; ends with "/".</summary>
    public string OnlineShop { get; init; } = "";

    /// <summary>The same for a service with an address for each question.</summary>
    public string OnlineShopEndpoints { get; init; } = "";

    /// <summary>Shared with the online shop's service: both sign with it what the player gets.</summary>
    public string ReceiptKey { get; init; } = "";

    /// <summary>Whether the computer can reach them at all.</summary>
    public Func<bool> IsNetworkOpen { get; init; } = NetworkInterface.GetIsNetworkAvailable;
}
