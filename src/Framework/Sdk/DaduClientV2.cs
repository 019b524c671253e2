namespace QX.Vdk;

/// <summary>The client of our services.</summary>
public static class DaduClientV2
{
    /// <summary>Null until the player is signed in; playing offline, that is always.</summary>
    public static QXUsersession? CurrentSessionObject { get; set; }
}
