/*
 * Goes by the whole part without its sign: 2.9 gives TWO, 103 PLURAL, 11 and 102 SINGULAR.
 */
namespace QX.Vdk.VLocalization;

public sealed class ArabicPluralDeterminer : IPluralizer
{
    public string DeterminePluralType(double count)
    {
        var whole = Math.Truncate(Math.Abs(count));
        if (whole == 2.0)
            return PluralType.TWO;
        return whole % 100.0 is >= 3.0 and <= 10.0 ? PluralType.PLURAL : PluralType.SINGULAR;
    }
}
