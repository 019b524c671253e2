namespace QX.Vdk;

/// <summary>A player who is signed in at our services.</summary>
public class QXUsersession
{
    /// <summary>The player's id there; may be empty.</summary>
    public string PlayerId { get; set; } = "";

    /// <summary>Proves it to our services.</summary>
    public string SessionToken { get; set; } = "";
}
