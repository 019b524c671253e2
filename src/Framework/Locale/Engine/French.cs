namespace QX.Vdk.VLocalization;

internal static class French
{
    private const string Vowels = "aàáâäeèéêëiìíîïoòóôöuùúûü";

    /// <summary>An "h" or "y" is none.</summary>
    public static bool StartsWithVowel(string text) => text.Length > 0 && Vowels.Contains(char.ToLowerInvariant(text[0]));
}
