namespace QX.Vdk.VLocalization;

/// <summary>The plural rule of French: everything below two is singular.</summary>
public sealed class FrenchPluralDeterminer : IPluralizer
{
    public string DeterminePluralType(double count) => Math.Abs(count) < 2.0 ? PluralType.SINGULAR : PluralType.PLURAL;
}
