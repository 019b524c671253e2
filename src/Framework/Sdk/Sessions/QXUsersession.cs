using System.Globalization;

namespace QX.Vdk;

/// <summary>The player's account at one network, and what proves it there. Everybody shares the same object, and so sees its changes.</summary>
/// <param name="snId">The network.</param>
/// <param name="vliveAppId">The game that the session was issued for.</param>
public sealed class QXUsersession(VDKSNID snId, string vliveAppId)
{
    private string playerId = "";

    /// <summary>Reads what <see cref="FillDictionary"/> wrote.</summary>
    /// <exception cref="FormatException">There is no account in it.</exception>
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

    /// <summary>Proves the account to our services. Must not get into a log.</summary>
    public string SessionToken { get; set; } = "";

    /// <summary>When the token expires, as the service put it.</summary>
    public string Expires { get; set; } = "";

    /// <summary>Whether it was accepted for the player who plays here. The computer's own session always is.</summary>
    public bool IsActive { get; set; } = snId == VDKSNID.Anonymous;

    /// <summary>
    /// The player's id in this game; may be empty. A change in the current session raises <see cref="WQEngineNotifications.PlayerIDChanged"/>.
    /// </summary>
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

    /// <summary>Writes the account and its token, except for what is empty. The result must not get into a log.</summary>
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
