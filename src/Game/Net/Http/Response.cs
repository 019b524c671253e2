using System.Text;

namespace HTTP;

/// <summary>What a web server answered, whatever its status.</summary>
public sealed class Response
{
    public int status { get; init; } = 200;

    public string message { get; init; } = "OK";

    public Headers headers { get; } = new();

    /// <summary>The body, unpacked.</summary>
    public byte[] Bytes { get; init; } = [];

    /// <summary>The body in the letters that the server names; UTF-8 without a word about it, empty for letters that nobody knows.</summary>
    public string Text
    {
        get
        {
            var encoding = Encoding.UTF8;
            foreach (var piece in headers.Get("Content-Type").Split(';', StringSplitOptions.TrimEntries))
                if (piece.StartsWith("charset=", StringComparison.OrdinalIgnoreCase))
                {
                    try
                    {
                        encoding = Encoding.GetEncoding(piece["charset=".Length..].Trim('"'));
                    }
                    catch (ArgumentException)
                    {
                        return "";
                    }
                }
            return encoding.GetString(Bytes);
        }
    }
}
