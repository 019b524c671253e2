namespace QX.Vdk.VLocalization;

/// <summary>The plural rule of English and most other languages: one, and everything else.</summary>
public sealed class PluralDeterminer : IPluralizer
{
    public string DeterminePluralType(double count) => Math.Abs(count) == 1.0 ? PluralType.SINGULAR : PluralType.PLURAL;
}
