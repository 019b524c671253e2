namespace QX.Vdk.VLocalization;

/// <summary>"Anna's", "James'": an ending that depends on the last letter.</summary>
/// <param name="letters">The letters after which the special ending stands.</param>
public sealed class PossessiveEnding(string letters, string afterThose, string otherwise) : ISubstituter
{
    public string MakePossessive(string input)
    {
        if (input == "")
            return input;
        return input + (letters.Contains(input[^1]) ? afterThose : otherwise);
    }
}
