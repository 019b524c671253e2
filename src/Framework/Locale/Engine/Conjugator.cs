namespace QX.Vdk.VLocalization;

/// <summary>Contracts a preposition with the article of the value after it: "de" + "le marché" becomes "du marché".</summary>
/// <param name="contractions">The contractions, by article and then by preposition.</param>
public sealed class Conjugator(OrderedDictionary<string, Dictionary<string, string>> contractions)
{
    /// <summary>Stands in the tables for a word that is "d'" before a vowel and "de" before a consonant.</summary>
    internal const string DeBeforeNoun = "d'|de";

    /// <param name="antecedent">The word before the value.</param>
    /// <param name="useSpace">Whether there is a space between them.</param>
    public string Format(string antecedent, string replacement, bool useSpace)
    {
        var plain = useSpace ? $"{antecedent} {replacement}" : antecedent + replacement;
        foreach (var (article, prepositions) in contractions)
        {
            var start = article.EndsWith('\'') ? article : article + " ";
            if (!replacement.StartsWith(start, StringComparison.OrdinalIgnoreCase))
                continue;
            if (!prepositions.TryGetValue(antecedent.ToLowerInvariant(), out var contraction))
                return plain;
            var rest = replacement[start.Length..];
            if (contraction == DeBeforeNoun)
                contraction = French.StartsWithVowel(rest.TrimStart()) ? "d'" : "de";
            return contraction.EndsWith('\'') ? contraction + rest : $"{contraction} {rest}";
        }
        return plain;
    }
}
