/*
 * Names the forms that plural rules return; a form is found only if definitions spell it the same
 * way.
 */
namespace QX.Vdk.VLocalization;

public static class PluralType
{
    public const string SINGULAR = "singular";
    public const string PLURAL = "plural";
    public const string TWO = "two";
    public const string FEW = "few";
    public const string OTHER = "other";
    public const string SOME = "some";
    public const string ZERO = "zero";
}
