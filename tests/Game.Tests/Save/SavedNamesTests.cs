/*
 * Scans the program's source text with regular expressions and fails when one saved name is quoted
 * in more than one file. It first gathers the names, from literals passed to calls such as SetFlag
 * and from constants passed to them, then groups the quoted strings of the relevant lines by name
 * and counts their files.
 */
using System.Text.RegularExpressions;

namespace Shopvane.SaveTests;

public sealed partial class SavedNamesTests
{
    /// <summary>If a name were written out twice, a typo in one place would silently read 0.</summary>
    [Fact]
    public void EachNameInTheSavedGameIsSpelledOutInOnlyOneSourceFile()
    {
        var lines = SourceCode.Files()
            .SelectMany(static file => File.ReadLines(file).Select(line => (File: Path.GetFileName(file), Text: line))).ToList();
        // Keyed by file as well as identifier, so an equally named constant in another file isn't
        // mistaken for a saved one.
        var constants = lines.SelectMany(static line => SavedConstant().Matches(line.Text).Select(match => (line.File, match.Groups[1].Value))).ToHashSet();
        var namesOfConstants =
            from line in lines
            from match in Constant().Matches(line.Text)
            where constants.Contains((line.File, match.Groups[1].Value))
            select match.Groups[2].Value;
        var names = lines.SelectMany(static line => SavedName().Matches(line.Text)).Select(static match => match.Groups[1].Value)
            .Concat(namesOfConstants).ToHashSet();
        // Distinct keeps one entry per name and file, so repeats within a file pass, while two
        // files make a group of two and fail.
        var places = lines.Where(static line => line.Text.Contains("const string") || SavedName().IsMatch(line.Text))
            .SelectMany(static line => Quoted().Matches(line.Text).Select(match => (Name: match.Groups[1].Value, line.File)))
            .Where(place => names.Contains(place.Name)).Distinct().GroupBy(static place => place.Name, static place => place.File).ToList();
        // If the patterns matched nothing, the next check would pass on an empty list.
        Assert.NotEmpty(places);
        Assert.Empty(places.Where(static place => place.Count() > 1).Select(static place => $"{place.Key}: {string.Join(", ", place)}"));
    }

    [GeneratedRegex("""(?:\bPrefs\.\w+|\b[GS]etFlag|\bHighWaterFlag)\("([^"]+)""")]
    private static partial Regex SavedName();

    /// <summary>The same for names that are constants of their own file.</summary>
    [GeneratedRegex("""(?:\bPrefs\.\w+|\b[GS]etFlag|\bHighWaterFlag)\(([A-Z]\w+)""")]
    private static partial Regex SavedConstant();

    [GeneratedRegex("""(\w+) = "([^"]+)""")]
    private static partial Regex Constant();

    [GeneratedRegex("\"([^\"]*)\"")]
    private static partial Regex Quoted();
}
