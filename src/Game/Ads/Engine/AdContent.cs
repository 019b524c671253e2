namespace Vap;

/// <summary>What an ad shows, or where it leads: an address or a page.</summary>
public sealed record AdContent(long Id, string ContentClass, bool IsUrlPayload, string Payload, string? PayloadBaseUrl)
{
    public bool IsContentClass(string name) => ContentClass.Equals(name, StringComparison.OrdinalIgnoreCase);

    /// <summary>Null if the content can't be used.</summary>
    public static AdContent? Parse(OrderedMap json)
    {
        var id = VAPJsonUtils.IntFromObject(json, "id", -1);
        var name = VAPJsonUtils.StringFromObject(json, "class");
        var kind = VAPJsonUtils.StringFromObject(json, "payloadType");
        var payload = VAPJsonUtils.StringFromObject(json, "payload");
        if (id == -1 || string.IsNullOrEmpty(name) || string.IsNullOrEmpty(payload))
            return null;
        var isPage = "HTML".Equals(kind, StringComparison.OrdinalIgnoreCase);
        if (!isPage && payload.StartsWith("//", StringComparison.Ordinal))
            payload = "http:" + payload;
        var isUrl = IsWebAddress(payload);
        if (!string.IsNullOrEmpty(kind) && !(isPage ? !isUrl : isUrl && kind.Equals("URL", StringComparison.OrdinalIgnoreCase)))
            return null;
        return new AdContent(id, name, isUrl, payload, VAPJsonUtils.StringFromObject(json, "payloadBaseUrl"));
    }

    /// <summary>Whether a text is the address of a web page. A path on this computer is an absolute address, too, but doesn't count.</summary>
    public static bool IsWebAddress(string? text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);
}
