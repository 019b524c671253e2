using System.Globalization;

namespace QX.Vdk;

/// <summary>Who a player is at one network, and what proves it there. All who hold it see its changes.</summary>
/// <param name="snId">The network.</param>
/// <param name="vliveAppId">The game that the session was issued for.</param>
public sealed class QXUsersession(VDKSNID snId, string vliveAppId)
{
    private string playerId = "";

    /// <summary>As <see cref="FillDictionary"/> wrote it.</summary>
    /// <exception cref="FormatException">It holds no account.</exception>
    public QXUsersession(VDKSNID snId, IReadOnlyDictionary<string, string> dictionary) : this(snId, dictionary.GetValueOrDefault("vLiveAppId", ""))
    {
        if (snId == 0)
            throw new FormatException("SNID cannot be 0");
        if (VliveAppId is "" or "0")
            throw new FormatException("AppId cannot be 0");
        Qid = long.Parse(dictionary.GetValueOrDefault("qid", ""), CultureInfo.InvariantCulture);
        (UserId, SessionToken) = (dictionary.GetValueOrDefault("userId", ""), dictionary.GetValueOrDefault("authToken", ""));
        (Expires, playerId) = (dictionary.GetValueOrDefault("authTokenExpiry", ""), dictionary.GetValueOrDefault("playerId", ""));
    }

    public VDKSNID SnId => snId;

    public string VliveAppId => vliveAppId;

    /// <summary>The account's number at our services; 0 for none.</summary>
    public long Qid { get; set; }

    /// <summary>The account's id at the network itself.</summary>
    public string UserId { get; set; } = "";

    /// <summary>Proves it to our services, and stands in no log.</summary>
    public string SessionToken { get; set; } = "";

    /// <summary>When the token ends, as the service said it.</summary>
    public string Expires { get; set; } = "";

    /// <summary>It was accepted for the player who plays here. The computer's own session always is.</summary>
    public bool IsActive { get; set; } = snId == VDKSNID.Anonymous;

    /// <summary>The player's id in this game; may be empty. That another player goes on in the current session is told.</summary>
    public string PlayerId
    {
        get => playerId;
        set
        {
            var before = playerId;
            playerId = value;
            if (before.Length > 0 && before != value && ReferenceEquals(DaduClientV2.Singleton.CurrentSessionObject, this))
                WQEngineNotifications.RaisePlayerIDChanged(value);
        }
    }

    /// <summary>Writes what proves the account, token and all: it belongs in no log. What is empty is left out.</summary>
    public void FillDictionary(IDictionary<string, string> dictionary)
    {
        foreach (var (name, value) in new[]
        {
            ("qid", Qid == 0 ? "" : $"{Qid}"), ("authToken", SessionToken), ("userId", UserId), ("authTokenExpiry", Expires),
            ("snAppId", SnId == 0 ? "" : $"{(int)SnId}"), ("vLiveAppId", VliveAppId),
        })
            if (value.Length > 0)
                dictionary[name] = value;
    }

    public override string ToString() => $"SNID:{(int)SnId} QID:{Qid} PlayerId:{PlayerId} AppId:{VliveAppId} userId:{UserId} Expires:{Expires}";
}
