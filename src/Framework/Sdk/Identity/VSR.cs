using System.Text;

namespace QX.Vdk;

/// <summary>Who follows a friend's link into the game tells so, and the friend is thanked.</summary>
public static class VSR
{
    /// <param name="viralId">As the link names it.</param>
    /// <param name="successCallback">Gets whether it counted, once the server has said so. A page of somebody on the way is no answer.</param>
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
