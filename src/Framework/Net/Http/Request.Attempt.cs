using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace HTTP;

public sealed partial class Request
{
    /// <summary>Shared by all requests, and lost when the program ends.</summary>
    private static readonly CookieContainer cookies = new();

    private async Task<Response> Attempt(bool carriesSecrets, CancellationToken limit)
    {
        using var message = new HttpRequestMessage(new HttpMethod(method.ToUpperInvariant()), uri);
        if (body is { Length: > 0 })
            message.Content = new ByteArrayContent(body);
        message.Headers.Host = uri.Port is 80 or 443 ? uri.Host : $"{uri.Host}:{uri.Port}";
        message.Headers.AcceptEncoding.ParseAdd("gzip");
        foreach (var name in headers.Keys)
            if ((carriesSecrets || !IsSecret(name)) && headers.GetAll(name) is { Count: > 0 } values && !message.Headers.TryAddWithoutValidation(name, values))
                message.Content?.Headers.TryAddWithoutValidation(name, values);
        if (uri.UserInfo.Length > 0 && !message.Headers.Contains("Authorization") && !message.Headers.Contains("auth-type"))
            message.Headers.Add("Authorization", "Basic " + Convert.ToBase64String(Encoding.ASCII.GetBytes(uri.UserInfo)));
        if (cookies.GetCookieHeader(uri) is { Length: > 0 } known)
        {
            message.Headers.Remove("Cookie");
            message.Headers.Add("Cookie", known);
        }
        using var received = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, limit).ConfigureAwait(false);
        var read = new Response(await ReadBody(received.Content, limit).ConfigureAwait(false))
        {
            status = (int)received.StatusCode,
            message = received.ReasonPhrase ?? "",
        };
        Copy(received.Headers, read.headers);
        Copy(received.Content.Headers, read.headers);
        Copy(received.TrailingHeaders, read.headers);
        Keep(read.headers.GetAll("Set-Cookie"));
        return read;
    }

    private async Task<byte[]> ReadBody(HttpContent content, CancellationToken limit)
    {
        var length = content.Headers.ContentLength ?? 0;
        using var stream = await content.ReadAsStreamAsync(limit).ConfigureAwait(false);
        var whole = new MemoryStream();
        var buffer = new byte[1 << 16];
        progress = 0f;
        for (int count; (count = await stream.ReadAsync(buffer, limit).ConfigureAwait(false)) > 0;)
        {
            whole.Write(buffer, 0, count);
            if (whole.Length > LargestBody)
                throw new HttpRequestException("The answer is larger than any that the game expects");
            if (length > 0)
                progress = Math.Min(1f, (float)whole.Length / length);
        }
        return whole.ToArray();
    }

    private void Keep(List<string> newCookies)
    {
        foreach (var cookie in newCookies)
        {
            try
            {
                cookies.SetCookies(uri, cookie);
            }
            catch (CookieException e)
            {
                QxLog.Info("net", $"A cookie of {uri.Host} is not kept: {e.Message}");
            }
        }
    }

    private static void Copy(HttpHeaders from, Headers to)
    {
        foreach (var (name, values) in from)
            to.GetAll(name).AddRange(values);
    }

    private static bool IsSecret(string name) =>
        name.Contains("authorization", StringComparison.OrdinalIgnoreCase) || name.Equals("Cookie", StringComparison.OrdinalIgnoreCase);
}
