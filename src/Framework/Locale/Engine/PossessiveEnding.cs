namespace QX.Vdk.VLocalization;

/// <summary>Makes names possessive with an ending that depends on the last letter: "Anna's", "James'".</summary>
/// <param name="letters">The last letters that take the special ending.</param>
public sealed class PossessiveEnding(string letters, string afterThose, string otherwise) : ISubstituter
{
    public string MakePossessive(string input)
    {
        if (input == "")
            return input;
        return input + (letters.Contains(input[^1]) ? afterThose : otherwise);
    }
}
