namespace QX.Vdk;

/// <summary>Who a player is at one network, and what proves it there. All who hold it see its changes.</summary>
/// <param name="snId">The network.</param>
/// <param name="vliveAppId">The game that the session was issued for.</param>
public sealed class QXUsersession(VDKSNID snId, string vliveAppId)
{
    private string playerId = "";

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

    public override string ToString() => $"SNID:{(int)SnId} QID:{Qid} PlayerId:{PlayerId} AppId:{VliveAppId} userId:{UserId} Expires:{Expires}";
}
