/*
 * Maps a count to a form name from PluralType, by which the matching text is then picked.
 */
namespace QX.Vdk.VLocalization;

public interface IPluralizer
{
    string DeterminePluralType(double count);
}
