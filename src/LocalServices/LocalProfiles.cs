using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Shopvane.LocalServices;

/// <summary>Stands in for the web server's names, faces and photos. Players keep the number of their account.</summary>
internal static partial class LocalProfiles
{
    private static readonly ConcurrentDictionary<string, byte[]> Photos = [];

    /// <summary>Answers the form of a new player, or of one who has changed something.</summary>
    public static byte[]? Answer(HttpRequestMessage request)
    {
        var form = Read(request);
        return Field(form, "logic") switch
        {
            "Regist" => Encoding.UTF8.GetBytes(ulong.TryParse(Field(form, "setUid,String"), CultureInfo.InvariantCulture, out var id) ? $"{id}" : "0"),
            "Change" => "1"u8.ToArray(),
            _ => null,
        };
    }

    public static byte[] TakePhoto(HttpRequestMessage request)
    {
        var form = Read(request);
        var file = PhotoPart().Match(form);
        if (!file.Success)
            return """{"status": 0}"""u8.ToArray();
        Photos[file.Groups[1].Value] = Encoding.Latin1.GetBytes(file.Groups[2].Value);
        return """{"status": 1}"""u8.ToArray();
    }

    public static byte[]? GivePhoto(HttpRequestMessage request) => Photos.GetValueOrDefault(Path.GetFileName(request.RequestUri!.AbsolutePath));

    /// <summary>Reads a request's body, with one character for each byte.</summary>
    private static string Read(HttpRequestMessage request)
    {
        using var body = new MemoryStream();
        request.Content?.ReadAsStream().CopyTo(body);
        return Encoding.Latin1.GetString(body.GetBuffer(), 0, (int)body.Length);
    }

    private static string Field(string form, string name) =>
        Regex.Match(form, $"name=\"?{Regex.Escape(name)}\"?\r\n\r\n(.*?)\r\n--", RegexOptions.Singleline).Groups[1].Value;

    [GeneratedRegex("filename=\"?(\\d+\\.jpg)\"?.*?\r\n\r\n(.*)\r\n--", RegexOptions.Singleline)]
    private static partial Regex PhotoPart();
}
