namespace QX.Vdk.VLocalization;

/// <summary>Makes a name possessive.</summary>
public interface ISubstituter
{
    string MakePossessive(string input);
}
