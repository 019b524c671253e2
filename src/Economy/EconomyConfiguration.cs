using System.Globalization;

namespace Economy;

/// <summary>Who asks the economy service, and for which game. Texts that hold secrets stay out of every log.</summary>
public sealed class EconomyConfiguration
{
    /// <summary>Of the protocol, not of the game.</summary>
    public const string kQXEconomyVersion = "2.11";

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

    public Snid TrackSnid { get; init; }

    public int TrackClientId { get; init; }

    public int ClientId { get; init; } = 1;

    /// <summary>The game's name on the player's network.</summary>
    public string? FacebookAppId { get; init; }

    public bool IsDeveloperMode { get; init; }

    /// <summary>Texts of the catalogue come in it; in another one they are fetched anew.</summary>
    public string DeviceLanguage { get; init; } = "";

    public string DeviceLocale { get; init; } = "";

    public string? PushNotificationToken { get; init; }

    /// <summary>Adds what every request tells of itself.</summary>
    public OrderedMap AddBasicRequestParameters(OrderedMap parameters)
    {
        var device = DeviceInfo.Current;
        parameters["economySdkVersion"] = kQXEconomyVersion;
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
        parameters["requestId"] = Guid.NewGuid().ToString();
        return parameters;
    }
}
