using System.Collections.Specialized;
using System.Globalization;

namespace Shopvane.LocalServices;

internal static class FormExtensions
{
    /// <summary>Reads a number from a form or the query of an address. Whoever sends no number, or a negative one, gets the standard.</summary>
    public static int Number(this NameValueCollection form, string name, int standard = 0) =>
        int.TryParse(form[name], NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : standard;
}
