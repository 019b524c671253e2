namespace Shopvane;

public static class UriExtensions
{
    private static readonly char[] queryArgDelimiters = ['&', ':'];
    private const char queryKvpDelimiter = '=';

    /// <summary>The parameters of a link by name. They are separated by "&amp;" or by colons.</summary>
    /// <exception cref="ArgumentException">A name appears twice.</exception>
    public static Dictionary<string, string> DecodeQueryParameters(this Uri uri)
    {
        var values = new Dictionary<string, string>();
        foreach (var piece in uri.Query.TrimStart('?').Split(queryArgDelimiters, StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = piece.Split(queryKvpDelimiter, StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length > 0)
                values.Add(Uri.UnescapeDataString(parts[0]), Uri.UnescapeDataString(string.Join(queryKvpDelimiter, parts[1..])));
        }
        return values;
    }
}
