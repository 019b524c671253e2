using System.Globalization;

namespace Economy;

/// <summary>Tells the economy service which player asks, and for which game. Some of these texts are secret and must not get into a log.</summary>
public sealed class EconomyConfiguration
{
    /// <summary>The version of the protocol, not of the game.</summary>
    public const string kQXEconomyVersion = "2.11";

    /// <summary>Stands for a player who isn't identified yet. Once identified, the player keeps the account that is stored here.</summary>
    internal const string UnknownLogin = "UNKNOWN";

    /// <summary>128 hexadecimal digits, shared with the service.</summary>
    public required string ClientReceiptKey { get; init; }

    public int GameId { get; init; }

    /// <summary>The game's build for one store.</summary>
    public int GameSkuId { get; init; }

    public string? GameVersion { get; init; }

    public Snid Snid { get; init; }

    /// <summary>The player's id on that network.</summary>
    public string? Snuid { get; init; }

    /// <summary>The player's id with the makers of the game.</summary>
    public string? Qid { get; init; }

    /// <summary>The token of the player's session. A request without one doesn't say who the player is.</summary>
    public string? Token { get; init; }

    /// <summary>The player's id in this game.</summary>
    public string? PlayerId { get; init; }

    public Snid TrackSnid { get; init; }

    public int TrackClientId { get; init; }

    public int ClientId { get; init; } = 1;

    /// <summary>The game's id on the player's network.</summary>
    public string? FacebookAppId { get; init; }

    /// <summary>Lifts the limits on how often the service is asked, and buys without asking it first.</summary>
    public bool IsDeveloperMode { get; init; }

    public TestEnvironment TestEnvironment { get; init; }

    /// <summary>A time that a test service uses in place of the real one.</summary>
    public DateTime? ClientTime { get; init; }

    /// <summary>Seconds between two updates of the player's account; below 0 for none.</summary>
    public double SyncInterval { get; init; } = 900;

    /// <summary>Seconds after which an update includes the catalogue.</summary>
    public double FullSyncThreshold { get; init; } = 21600;

    /// <summary>The settings of this client until the service sends others.</summary>
    public GameConfigData GameConfig { get; init; } = GameConfigData.Empty;

    /// <summary>Whether the shop deals in currencies only.</summary>
    public bool DisableGoods { get; init; }

    /// <summary>The language of the catalogue's texts. When it changes, they are fetched again.</summary>
    public string DeviceLanguage { get; init; } = "";

    public string DeviceLocale { get; init; } = "";

    public string? PushNotificationToken { get; init; }

    /// <summary>Identifies the player whose account is stored here.</summary>
    public string LoginIdentification => PlayerId is { Length: > 0 } player ? player
        : Snuid is { Length: > 0 } ? $"SNID-{Snid}-SNUID-{Snuid}"
        : Qid is { Length: > 0 } ? $"SNID-{Snid}-QID-{Qid}"
        : UnknownLogin;

    /// <summary>Where the payment script for web pages is, and where its test version that takes no money. The latter may contain "{GAME_ID}".</summary>
    public string PaymentsHost { get; init; } = "";

    public string PaymentsTestHost { get; init; } = "";

    /// <summary>Adds the parameters that every request has.</summary>
    public OrderedMap AddBasicRequestParameters(OrderedMap parameters)
    {
        var device = DeviceInfo.Current;
        parameters["economySdkVersion"] = kQXEconomyVersion;
        if (ClientTime is { } time)
            parameters["clientTime"] = time.ToString(CultureInfo.InvariantCulture);
        parameters["device"] = new OrderedMap
        {
            ["os"] = null, ["osVersion"] = device.OperatingSystem, ["manufacturer"] = "Unknown", ["model"] = device.Model, ["layoutSize"] = "Unknown",
            ["screenResolution"] = "Unknown", ["screenDensity"] = "Unknown", ["carrier"] = "Unknown", ["locale"] = DeviceLocale, ["language"] = DeviceLanguage,
            ["timeZoneOffset"] = new DateTimeOffset(Clock.LocalNow, Clock.TimeZone.GetUtcOffset(Clock.LocalNow)).ToString("zzz", CultureInfo.InvariantCulture),
            ["timeZone"] = Clock.TimeZone.StandardName, ["id"] = device.Id,
        };
        parameters["appId"] = GameId;
        parameters["appVariantId"] = GameSkuId;
        if (GameVersion is not null)
            parameters["appVersion"] = GameVersion;
        if (TrackSnid != Snid.None)
            parameters["trackSnid"] = (int)TrackSnid;
        if (TrackClientId != 0)
            parameters["trackClientId"] = TrackClientId;
        if (Token is not null && Snid == Snid.Glk)
            (parameters["glkUserId"], parameters["glkSessionToken"]) = (Snuid, Token);
        else if (Token is not null)
            (parameters["snid"], parameters["userId"], parameters["sessionToken"]) = ((int)Snid, Snuid, Token);
        parameters["developerMode"] = IsDeveloperMode;
        if (TestEnvironment is TestEnvironment.Smoke or TestEnvironment.SmokeHybrid)
            parameters["environment"] = "smoke";
        else if (TestEnvironment is TestEnvironment.Staging or TestEnvironment.StagingHybrid)
            parameters["environment"] = "staging";
        parameters["requestId"] = Guid.NewGuid().ToString();
        return parameters;
    }
}
