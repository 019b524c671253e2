namespace QX.Vdk;

/// <summary>The client of our services.</summary>
public static class DaduClientV2
{
    private static readonly PerRun<float> FlushInterval = new(static () => 5f);

    /// <summary>Seconds for which calls are gathered before they are sent together.</summary>
    public static float DaduRequestFlushInterval
    {
        get => FlushInterval.Value;
        set => FlushInterval.Value = value;
    }

    /// <summary>Null until the player is signed in; playing offline, that is always.</summary>
    public static QXUsersession? CurrentSessionObject { get; set; }
}
