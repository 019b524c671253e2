namespace QX.Vdk.VLocalization;

/// <summary>One, and everything else: English and most others.</summary>
public sealed class PluralDeterminer : IPluralizer
{
    public string DeterminePluralType(double count) => Math.Abs(count) == 1.0 ? PluralType.SINGULAR : PluralType.PLURAL;
}
