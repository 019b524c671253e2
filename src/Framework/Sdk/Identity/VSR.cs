using System.Text;

namespace QX.Vdk;

/// <summary>Reports that the player came by a friend's link, so that the friend is thanked.</summary>
public static class VSR
{
    /// <param name="viralId">The id in the link.</param>
    /// <param name="successCallback">Gets whether it counted. Only called when the server itself has answered, and not for the web page of a proxy.</param>
    public static void AcceptViral(string viralId, Action<bool> successCallback)
    {
        var session = QXUsersessionManager.GetSession(VDKSNID.Facebook) ?? QXUsersessionManager.GetSession(VDKSNID.QXXorb);
        if (session is not { Qid: not 0 } || !Uri.TryCreate(SavedValue.Read(WQVRuntime.Current, "WebViralURL", ""), UriKind.Absolute, out var address))
            return;
        var request = new HTTP.Request("POST", address.AbsoluteUri, Encoding.ASCII.GetBytes("viralId=" + Uri.EscapeDataString(viralId)));
        request.headers.Set("Facebook-Qid", $"{session.Qid}");
        request.headers.Set("Content-Type", "application/x-www-form-urlencoded");
        request.Send(answered =>
        {
            if (answered.response is { } response && Json.ReadMap(response.Text)?.GetValueOrDefault(viralId) is OrderedMap result)
                successCallback(SavedValue.Read(result, "resultCode", "") == "SUCCESS");
        });
    }
}
