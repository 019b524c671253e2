namespace QX.Vdk;

/// <summary>Keys that go along with invitations and messages, and later tell our services who came by them.</summary>
public static partial class QXTrack
{
    /// <param name="data">The answer as text; null when the call failed.</param>
    public delegate void QXTrackResponseHandler(string trackMethod, string? data, string? errorMessage);

    /// <summary>Requests a new key.</summary>
    public static void sendKey(string channel, QXTrackResponseHandler? handler) =>
        Ask("track.buildSendKey", VTRACK_TEMP_SAVE_CATEGORY, handler, ("channel", channel));

    public static void rebuildSendKey(string oldSendKey, QXTrackResponseHandler? handler) =>
        Ask("track.rebuildSendKey", VTRACK_TEMP_SAVE_CATEGORY, handler, ("sendKeyOld", oldSendKey));

    public static void LogInstallSendKey(string key) => Keep("track.logInstallSendKey", null, ("sendKey", key));

    public static void LogVisitSendKey(string key) => Rest("track.logVisitSendKey", null, ("sendKey", key));

    public static void LogMessageSendKey(string sendKey, string status) => Rest("track.logMessageSendKey", null, ("sendKey", sendKey), ("status", status));

    public static void LogMessageClickSendKey(string sendKey)
    {
        if (sendKey.Length > 0)
            Rest("track.logMessageClickSendKey", null, ("sendKey", sendKey));
    }

    private static void Ask(string name, string category, QXTrackResponseHandler? handler, params ReadOnlySpan<(string, object)> arguments) =>
        MakeTrackCallWithName(name, Combine(null, arguments), category, answer => handler?.Invoke(name, answer.Text, answer.ErrorMessage));
}
