using System.IO.Compression;
using System.Text;

namespace HTTP;

/// <summary>The answer of a web server, whatever its status.</summary>
public sealed class Response(byte[] output)
{
    private static readonly char[] contentTypeSplitters = [';', ' '];

    private byte[]? bytes;

    public int status { get; init; } = 200;

    /// <summary>The status in the server's words; newer servers leave it out.</summary>
    public string message { get; init; } = "OK";

    public Headers headers { get; } = new();

    /// <summary>The body, unpacked; empty if it can't be unpacked.</summary>
    public byte[] Bytes => bytes ??= headers.Get("Content-Encoding").Equals("gzip", StringComparison.OrdinalIgnoreCase) ? Unpack() : output;

    /// <summary>The body as text, in the encoding that the server names, or else UTF-8. Empty if that encoding isn't known.</summary>
    public string Text
    {
        get
        {
            var encoding = Encoding.UTF8;
            foreach (var piece in headers.Get("Content-Type").Split(contentTypeSplitters, StringSplitOptions.RemoveEmptyEntries))
                if (piece.StartsWith("charset=", StringComparison.OrdinalIgnoreCase))
                {
                    if (Find(piece["charset=".Length..].Trim('"')) is not { } named)
                        return "";
                    encoding = named;
                }
            return encoding.GetString(Bytes);
        }
    }

    private static Encoding? Find(string name)
    {
        try
        {
            // Chinese servers use encodings that .NET only has in this provider.
            return CodePagesEncodingProvider.Instance.GetEncoding(name) ?? Encoding.GetEncoding(name);
        }
        catch (ArgumentException)
        {
            return null;
        }
    }

    private byte[] Unpack()
    {
        try
        {
            using var unpacking = new GZipStream(new MemoryStream(output), CompressionMode.Decompress);
            var whole = new MemoryStream();
            var buffer = new byte[1 << 16];
            for (int count; (count = unpacking.Read(buffer)) > 0;)
            {
                whole.Write(buffer, 0, count);
                if (whole.Length > Request.LargestBody)
                    throw new InvalidDataException("The unpacked answer is larger than any that the game expects");
            }
            return whole.ToArray();
        }
        catch (InvalidDataException e)
        {
            QxLog.Warning(e.Message);
            return [];
        }
    }
}
