using System.Text;

namespace QX.Vdk;

/// <summary>Sends reports of what goes wrong to the developers. Nothing is sent unless the game's settings name an address for that.</summary>
public static class QXDebug
{
    private const int LongestMessage = 500;

    /// <summary>Sends a report, but only if the runtime values ask for reports.</summary>
    public static void SplunkLogSampled(string message, string errorType = "debugLog", string extraPayload = "")
    {
        if (WQNetStatus.IsOnline()
            && SavedValue.Read(WQVRuntime.Current, "SplunkLog", false)
            && SavedValue.Read(WQVRuntime.Current, "SplunkLogSampleRate", 100) >= 1)
            SplunkLog(message, errorType, extraPayload);
    }

    /// <param name="extraPayload">Further fields, such as "level=7&amp;land=2".</param>
    public static void SplunkLog(string message, string errorType = "debugLog", string extraPayload = "")
    {
        if (DaduClientV2.Singleton.CurrentSessionObject is not { } session || ServiceAddresses.Current.LogLines is not { Length: > 0 } address)
            return;
        // Each event has to be a single line.
        var text = message[..Math.Min(message.Length, LongestMessage)].Replace('&', ' ').ReplaceLineEndings(" ");
        var line = $"errorType={errorType}&playerId={WQGameManager.PlayerID}&qid={session.Qid}&platform=Desktop"
            + (text.Length > 0 ? $"&msg={text}" : "") + (extraPayload.Length > 0 ? "&" + extraPayload : "");
        var request = new HTTP.Request("POST", address, Encoding.UTF8.GetBytes(line)) { lowPriority = true };
        request.headers.Set("Authorization", "Token " + session.SessionToken);
        request.Send();
    }
}
