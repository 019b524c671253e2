using System.Globalization;
using System.Net.Http;

namespace Shopvane;

public partial class SocialNet
{
    private const int FirstError = 400;

    private static readonly PerRun<IFormServer?> server = new(static () => null);
    private static readonly PerRun<string> refusal = new(static () => "");
    private static readonly PerRun<Dictionary<string, string>> Visited = new(static () => []);

    /// <summary>The server that answers forms about sign-in and friends; null when there is none.</summary>
    public static IFormServer? Forms
    {
        get => server.Value;
        set => server.Value = value;
    }

    /// <summary>Why the last request was refused or failed, in words for the player; empty if it wasn't.</summary>
    public static string sendWithCheckResult
    {
        get => refusal.Value;
        private set => refusal.Value = value;
    }

    /// <summary>The state of each field on the farm that is being visited.</summary>
    public static Dictionary<string, string> friendEntityDic => Visited.Value;

    /// <summary>Sends a form such as "logic=Friend&amp;fid={0}".</summary>
    /// <param name="requestHandler">Called once, with null when nobody answers forms.</param>
    public static void send(Action<HTTP.Request?> requestHandler, string paramStr, params object[] args)
    {
        if (Forms is { } forms)
        {
            object[] escaped = [.. args.Select(static arg => Uri.EscapeDataString($"{arg}"))];
            var form = string.Format(CultureInfo.InvariantCulture, paramStr, escaped);
            var number = RequestNumbers.Take(form);
            forms.Send($"{form}&{RequestNumbers.Key}={number}", request =>
            {
                if (!IsAnswered(request))
                    RequestNumbers.Keep(form, number);
                requestHandler(request);
            });
            return;
        }
        QxLog.Info("net", $"The form {paramStr} is not sent");
        requestHandler(null);
    }

    /// <summary>
    /// Sends a form like <see cref="send"/>, but only if the web server can be used. If not, the handler gets null and <see cref="sendWithCheckResult"/> says
    /// why.
    /// </summary>
    public static void sendWithCheck(Action<HTTP.Request?> requestHandler, string paramStr, params object[] args)
    {
        sendWithCheckResult = "";
        SocketManager.TrySendWeb(problem =>
        {
            if (problem.Length == 0)
            {
                send(requestHandler, paramStr, args);
                return;
            }
            sendWithCheckResult = problem;
            QxLog.Info("net", "TrySendWeb result: " + problem);
            requestHandler(null);
        });
    }

    /// <summary>Sends a form whose answer is a JSON object, and calls one of the two callbacks. Neither is called once the asker has been destroyed.</summary>
    /// <param name="asker">The component that sends the form.</param>
    /// <param name="done">Gets the answer.</param>
    /// <param name="failed">Gets a text for the player when the web server is out of reach, refuses, or answers nonsense.</param>
    /// <param name="paramStr">As in <see cref="send"/>.</param>
    /// <param name="args">As in <see cref="send"/>.</param>
    public static void Ask(Component asker, Action<OrderedMap> done, Action<string> failed, string paramStr, params object[] args) =>
        Ask(asker, Json.ReadMap, done, failed, paramStr, args);

    /// <summary>Sends a form whose answer is read by a function of the caller.</summary>
    /// <param name="read">Reads the text of an answer; null when it can't be read.</param>
    public static void Ask<T>(Component asker, Func<string, T?> read, Action<T> done, Action<string> failed, string paramStr, params object[] args)
        where T : class =>
        Ask(asker, read, done, failed, failed, paramStr, args);

    /// <summary>Like the other overload, but distinguishes requests that surely failed from those that may have been carried out.</summary>
    /// <param name="lost">Called instead of <paramref name="failed"/> if the web server may have carried out the request.</param>
    public static void Ask<T>(
        Component asker, Func<string, T?> read, Action<T> done, Action<string> failed, Action<string> lost, string paramStr, params object[] args)
        where T : class =>
        sendWithCheck(request =>
        {
            if (asker == null)
                return;
            var answer = checkRequestForErrors(request, isTip: false) ? null : read(request!.response!.Text);
            var problem = answer is OrderedMap map ? SavedValue.Read(map, "error", "")
                : answer is not null ? ""
                : sendWithCheckResult.Length > 0 ? sendWithCheckResult : GameText.Of("net_failed");
            if (problem.Length > 0)
                (request is null || answer is not null ? failed : lost)(problem);
            else
                done(answer!);
        }, paramStr, args);

    /// <summary>Sends a form with files.</summary>
    /// <param name="done">Gets the answer; null when none came, or only an error.</param>
    public static void Post(string address, MultipartFormDataContent form, Action<string?> done)
    {
        using var body = new MemoryStream();
        form.ReadAsStream().CopyTo(body);
        var request = new HTTP.Request("POST", address, body.ToArray());
        request.headers.Set("Content-Type", form.Headers.ContentType!.ToString());
        request.Send(answered => done(answered.response is { status: < FirstError } response ? response.Text : null));
    }

    /// <summary>Whether a request failed. Every handler asks this first, and stops if so.</summary>
    /// <param name="request">What the handler was given.</param>
    /// <param name="isTip">Whether to tell the player at once.</param>
    public static bool checkRequestForErrors(HTTP.Request? request, bool isTip)
    {
        if (IsAnswered(request))
            return false;
        var text = GameText.Of("net_failed");
        if (isTip)
            ToasterHelper.ShowInfoToaster(text);
        else if (sendWithCheckResult.Length == 0)
            sendWithCheckResult = text;
        return true;
    }

    private static bool IsAnswered(HTTP.Request? request) => request is { isDone: true, response.status: < FirstError };
}
