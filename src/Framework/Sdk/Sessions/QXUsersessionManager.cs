namespace QX.Vdk;

/// <summary>The player's sessions, one for each network. The anonymous one is this computer's own, and speaks for the player at our services.</summary>
public static class QXUsersessionManager
{
    private static readonly PerRun<Dictionary<VDKSNID, QXUsersession>> sessions = new(static () => []);

    /// <summary>By name or number; what is neither stands for this computer.</summary>
    public static VDKSNID StringToSnId(string? text) => Enum.TryParse(text, out VDKSNID snId) && Enum.IsDefined(snId) ? snId : VDKSNID.Anonymous;

    /// <param name="force">Also one that wasn't accepted, or not yet.</param>
    public static QXUsersession? GetSession(VDKSNID snId, bool force = false) =>
        sessions.Value.GetValueOrDefault(snId) is { } session && (force || session.IsActive) ? session : null;

    /// <summary>Takes the place of the network's last one.</summary>
    public static void AddSession(QXUsersession session)
    {
        sessions.Value[session.SnId] = session;
        if (session.SnId == VDKSNID.Anonymous)
            DaduClientV2.Singleton.CurrentSessionObject = session;
    }

    public static void ClearSession(VDKSNID snId) => sessions.Value.Remove(snId);

    /// <summary>Another player begins.</summary>
    public static void Reset()
    {
        sessions.Value.Clear();
        DaduClientV2.Singleton.CurrentSessionObject = null;
    }

    public static void SetPlayerId(string playerId)
    {
        foreach (var session in sessions.Value.Values)
            session.PlayerId = playerId;
    }
}
