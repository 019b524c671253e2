namespace QX.Vdk;

/// <summary>The player's sessions, one for each network. The anonymous one belongs to this computer, and stands for the player at our services.</summary>
public static class QXUsersessionManager
{
    private static readonly PerRun<Dictionary<VDKSNID, QXUsersession>> sessions = new(static () => []);

    /// <summary>Reads a name or a number. Any other text becomes the anonymous network.</summary>
    public static VDKSNID StringToSnId(string? text) => Enum.TryParse(text, out VDKSNID snId) && Enum.IsDefined(snId) ? snId : VDKSNID.Anonymous;

    /// <param name="force">Whether to include a session that wasn't accepted, or not yet.</param>
    public static QXUsersession? GetSession(VDKSNID snId, bool force = false) =>
        sessions.Value.GetValueOrDefault(snId) is { } session && (force || session.IsActive) ? session : null;

    /// <summary>Whether the player is still signed in with a session. If not, answers to its questions come too late.</summary>
    public static bool Holds(QXUsersession? session) => session is not null && GetSession(session.SnId, force: true) == session;

    /// <summary>Replaces the network's last session.</summary>
    public static void AddSession(QXUsersession session)
    {
        sessions.Value[session.SnId] = session;
        if (session.SnId == VDKSNID.Anonymous)
            DaduClientV2.Singleton.CurrentSessionObject = session;
    }

    public static void ClearSession(VDKSNID snId) => sessions.Value.Remove(snId);

    /// <summary>Forgets all sessions, because another player begins.</summary>
    public static void Reset()
    {
        sessions.Value.Clear();
        DaduClientV2.Singleton.CurrentSessionObject = null;
    }

    /// <summary>Notes who plays here. An account that hasn't been accepted yet may still be another player's.</summary>
    public static void SetPlayerId(string playerId)
    {
        foreach (var session in sessions.Value.Values.Where(static session => session.IsActive))
            session.PlayerId = playerId;
    }
}
