namespace QX.Vdk;

/// <summary>A player who is signed in at our services.</summary>
public class QXUsersession
{
    private string playerId = "";

    /// <summary>The player's id there; may be empty. That another player goes on in the current session is told.</summary>
    public string PlayerId
    {
        get => playerId;
        set
        {
            var before = playerId;
            playerId = value;
            if (before.Length > 0 && before != value && ReferenceEquals(DaduClientV2.CurrentSessionObject, this))
                WQEngineNotifications.RaisePlayerIDChanged(value);
        }
    }

    /// <summary>Proves it to our services.</summary>
    public string SessionToken { get; set; } = "";
}
