using System.Globalization;

namespace Framework;

/// <summary>Short questions to the game's web server, by address and values.</summary>
public static class ANetManager
{
    /// <param name="url">Without a query.</param>
    /// <param name="onComplete">Called between frames with the finished request, well or not.</param>
    /// <param name="args">Name, value, name, value …</param>
    public static void HttpGet(string url, Action<WebRequest> onComplete, params object[] args)
    {
        ADebug.Assert(onComplete is not null, "");
        ADebug.Assert(args.Length % 2 == 0, "");
        var query = args.Chunk(2).Select(static pair => $"{Escape(pair[0])}={Escape(pair[1])}");
        var request = WebRequest.Get(args.Length == 0 ? url : $"{url}?{string.Join('&', query)}");
        CoroutineHelper.Instance.StartRoutine(Wait(request, onComplete!));
    }

    private static string Escape(object value) => Uri.EscapeDataString(Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");

    private static IEnumerator Wait(WebRequest request, Action<WebRequest> onComplete)
    {
        yield return request;
        onComplete(request);
    }
}
