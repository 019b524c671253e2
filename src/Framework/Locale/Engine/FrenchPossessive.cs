/*
 * Forms the French possessive from the first letter, as in "d'Anna" but "de Marie"; an empty name
 * stays empty.
 */
namespace QX.Vdk.VLocalization;

public sealed class FrenchPossessive : ISubstituter
{
    public string MakePossessive(string input)
    {
        if (input == "")
            return input;
        return (French.StartsWithVowel(input) ? "d'" : "de ") + input;
    }
}
