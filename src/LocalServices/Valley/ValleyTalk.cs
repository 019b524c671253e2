using System.Text.RegularExpressions;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>What neighbours answer to the player's words: "config/valley/answers.json".</summary>
public static class ValleyTalk
{
    /// <summary>Topics that somebody always answers, at any hour.</summary>
    private static readonly string[] AlwaysAnswered = ["real", "trouble", "private"];

    private static readonly PerRun<Answers> Known = new(static () => Valley.Read<Answers>("valley/answers.json"));

    /// <summary>Picks an answer to the player's words; null if none fits.</summary>
    /// <param name="mustBeSaid">Whether somebody has to answer, even if nobody is at home.</param>
    public static string? Answer(string words, out bool mustBeSaid) => Answer(words, out mustBeSaid, out _);

    /// <param name="about">The topic of the words; empty if it is unknown.</param>
    public static string? Answer(string words, out bool mustBeSaid, out string about)
    {
        var group = Known.Value.Groups.Where(group => group.Fits(words)).MaxBy(static group => group.Weight);
        mustBeSaid = group is not null && AlwaysAnswered.Contains(group.About);
        about = group?.About ?? "";
        return group?.Lines[Rng.Shared.Next(group.Lines.Length)].Said;
    }

    private sealed record Answers([property: System.Text.Json.Serialization.JsonPropertyName("answers")] Group[] Groups);

    private sealed record Group(string About, int Weight, string[] Words, string[] WordsZh, Line[] Lines)
    {
        public bool Fits(string text) =>
            Words.Any(word => Regex.IsMatch(text, $@"\b{Regex.Escape(word)}\b", RegexOptions.IgnoreCase))
            || WordsZh.Any(word => text.Contains(word, StringComparison.OrdinalIgnoreCase));
    }

    private sealed record Line(string Text, string TextZh)
    {
        public string Said => Valley.InPlayersLanguage(Text, TextZh);
    }
}
