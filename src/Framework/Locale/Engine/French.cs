namespace QX.Vdk.VLocalization;

internal static class French
{
    private const string Vowels = "aàáâäeèéêëiìíîïoòóôöuùúûü";

    /// <summary>Whether a text begins with a vowel. "h" and "y" don't count as vowels.</summary>
    public static bool StartsWithVowel(string text) => text.Length > 0 && Vowels.Contains(char.ToLowerInvariant(text[0]));
}
