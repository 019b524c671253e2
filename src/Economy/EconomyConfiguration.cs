using System.Globalization;

namespace Economy;

/// <summary>Who asks the economy service, and for which game. Texts that hold secrets stay out of every log.</summary>
public sealed class EconomyConfiguration
{
    /// <summary>Of the protocol, not of the game.</summary>
    public const string kQXEconomyVersion = "2.11";

    /// <summary>Whoever is known later goes on with what this one has.</summary>
    internal const string UnknownLogin = "UNKNOWN";

    /// <summary>128 hexadecimal digits, shared with the service.</summary>
    public required string ClientReceiptKey { get; init; }

    public int GameId { get; init; }

    /// <summary>The game's build for one store.</summary>
    public int GameSkuId { get; init; }

    public string? GameVersion { get; init; }

    public Snid Snid { get; init; }

    /// <summary>The player's name on that network.</summary>
    public string? Snuid { get; init; }

    /// <summary>The player's name with the game's makers.</summary>
    public string? Qid { get; init; }

    /// <summary>The player's session. A request without one names nobody.</summary>
    public string? Token { get; init; }

    /// <summary>The player's name in this game.</summary>
    public string? PlayerId { get; init; }

    public Snid TrackSnid { get; init; }

    public int TrackClientId { get; init; }

    public int ClientId { get; init; } = 1;

    /// <summary>The game's name on the player's network.</summary>
    public string? FacebookAppId { get; init; }

    /// <summary>Asks as often as the other values say, however often that is.</summary>
    public bool IsDeveloperMode { get; init; }

    public TestEnvironment TestEnvironment { get; init; }

    /// <summary>Lets a test service believe in another time.</summary>
    public DateTime? ClientTime { get; init; }

    /// <summary>Seconds between two looks at the player's account; below 0 for none.</summary>
    public double SyncInterval { get; init; } = 900;

    /// <summary>Seconds after which a look takes in the catalogue too.</summary>
    public double FullSyncThreshold { get; init; } = 21600;

    /// <summary>How the client works until the service has said it.</summary>
    public GameConfigData GameConfig { get; init; } = GameConfigData.Empty;

    /// <summary>The shop deals in currencies only.</summary>
    public bool DisableGoods { get; init; }

    /// <summary>Texts of the catalogue come in it; in another one they are fetched anew.</summary>
    public string DeviceLanguage { get; init; } = "";

    public string DeviceLocale { get; init; } = "";

    public string? PushNotificationToken { get; init; }

    /// <summary>Whose account is kept here.</summary>
    public string LoginIdentification => PlayerId is { Length: > 0 } player ? player
        : Snuid is { Length: > 0 } ? $"SNID-{Snid}-SNUID-{Snuid}"
        : Qid is { Length: > 0 } ? $"SNID-{Snid}-QID-{Qid}"
        : UnknownLogin;

    /// <summary>Where the payment script of a web page lies, and where the one that takes no money; that one's name may hold "{GAME_ID}".</summary>
    public string PaymentsHost { get; init; } = "";

    public string PaymentsTestHost { get; init; } = "";

    /// <summary>Adds what every request tells of itself.</summary>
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
