using System.Text;

namespace QX.Vdk;

/// <summary>Sends what goes wrong to whoever mends it. Only a player whose game names an address for that sends anything.</summary>
public static class QXDebug
{
    private const int LongestMessage = 500;

    /// <summary>Unless the runtime values say that nobody listens.</summary>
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
        // One event is one line, whatever stands in the message.
        var text = message[..Math.Min(message.Length, LongestMessage)].Replace('&', ' ').ReplaceLineEndings(" ");
        var line = $"errorType={errorType}&playerId={WQGameManager.PlayerID}&qid={session.Qid}&platform=Desktop"
            + (text.Length > 0 ? $"&msg={text}" : "") + (extraPayload.Length > 0 ? "&" + extraPayload : "");
        var request = new HTTP.Request("POST", address, Encoding.UTF8.GetBytes(line)) { lowPriority = true };
        request.headers.Set("Authorization", "Token " + session.SessionToken);
        request.Send();
    }
}
