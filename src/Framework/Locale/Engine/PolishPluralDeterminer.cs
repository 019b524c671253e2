/*
 * Picks among three Polish forms by the last digits of the count, ignoring its sign.
 */
namespace QX.Vdk.VLocalization;

public sealed class PolishPluralDeterminer : IPluralizer
{
    public string DeterminePluralType(double count)
    {
        var n = Math.Abs(count);
        if (n == 1.0)
            return PluralType.SINGULAR;
        // So 22 is FEW, but 12 and 112 are PLURAL, as are 5 and fractions such as 1.5.
        return n % 10.0 is 2.0 or 3.0 or 4.0 && n % 100.0 is not (12.0 or 13.0 or 14.0) ? PluralType.FEW : PluralType.PLURAL;
    }
}
