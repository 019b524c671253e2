namespace QX.Vdk.VLocalization;

/// <summary>Everything below two is one.</summary>
public sealed class FrenchPluralDeterminer : IPluralizer
{
    public string DeterminePluralType(double count) => Math.Abs(count) < 2.0 ? PluralType.SINGULAR : PluralType.PLURAL;
}
