using System.Net;
using System.Text.RegularExpressions;

namespace Vap;

/// <summary>What is left of a page when nothing in it may run: its text, its first picture and its first link.</summary>
public sealed partial record AdPage(string Text, string? Picture, string? Link)
{
    private const int LongestText = 400;

    public bool IsEmpty => Text.Length == 0 && Picture is null;

    public static AdPage? Read(AdContent? content)
    {
        if (content is null)
            return null;
        if (content.IsUrlPayload)
            return new AdPage("", content.Payload, null);
        var page = Unseen().Replace(content.Payload, "");
        var words = Spaces().Replace(WebUtility.HtmlDecode(Tags().Replace(page, " ")), " ").Trim();
        return new AdPage(words.Length > LongestText ? words[..LongestText] : words, First(Pictures(), page), First(Links(), page));
    }

    private static string? First(Regex attribute, string page) =>
        attribute.Matches(page).Select(static match => WebUtility.HtmlDecode(match.Groups[1].Value)).FirstOrDefault(AdContent.IsWebAddress);

    [GeneratedRegex(
        "<(script|style|head)\\b.*?(</\\1\\s*>|$)|<!--.*?(-->|$)", RegexOptions.IgnoreCase | RegexOptions.Singleline, matchTimeoutMilliseconds: 200)]
    private static partial Regex Unseen();

    [GeneratedRegex("<[^>]*(>|$)", RegexOptions.None, matchTimeoutMilliseconds: 200)]
    private static partial Regex Tags();

    [GeneratedRegex("\\s+", RegexOptions.None, matchTimeoutMilliseconds: 200)]
    private static partial Regex Spaces();

    [GeneratedRegex("<img\\b[^>]*?\\bsrc\\s*=\\s*[\"']([^\"']+)", RegexOptions.IgnoreCase, matchTimeoutMilliseconds: 200)]
    private static partial Regex Pictures();

    [GeneratedRegex("<a\\b[^>]*?\\bhref\\s*=\\s*[\"']([^\"']+)", RegexOptions.IgnoreCase, matchTimeoutMilliseconds: 200)]
    private static partial Regex Links();
}
