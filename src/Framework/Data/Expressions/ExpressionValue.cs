/*
 * Turns the loosely typed values of expressions into the type that an operator or a caller needs,
 * independent of the culture of the device. Each method handles its own type and texts itself and
 * leaves most of the rest to System.Convert, through a helper that turns its failures into an
 * ExpressionException. Null becomes false, 0 or an empty text.
 */
using System.Globalization;

namespace Shopvane;

/// <summary>Converts the values of expressions. Fractions are rounded to the nearest whole number, halves to the even one.</summary>
public static class ExpressionValue
{
    public static bool ToBool(object? value) => value switch
    {
        null => false,
        bool truth => truth,
        string text => bool.TryParse(text, out var truth) ? truth : throw Unfit(value, "true or false"),
        _ => ToDouble(value) != 0,
    };

    /// <summary>
    /// A fraction is rounded, so 2.5 gives 2 and 3.5 gives 4, but the text 2.5 throws.
    /// </summary>
    public static int ToInt(object? value) => value switch
    {
        int number => number,
        string text => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw Unfit(value, "a whole number"),
        _ => Convert(value, static v => System.Convert.ToInt32(v, CultureInfo.InvariantCulture)),
    };

    public static long ToLong(object? value) => value switch
    {
        long number => number,
        string text => long.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw Unfit(value, "a whole number"),
        _ => Convert(value, static v => System.Convert.ToInt64(v, CultureInfo.InvariantCulture)),
    };

    /// <summary>
    /// A double beyond the range of float becomes infinity here and doesn't throw.
    /// </summary>
    public static float ToFloat(object? value) => value is float number ? number : (float)ToDouble(value);

    /// <summary>
    /// Texts may have group separators here: 1,000 gives 1000, while ToInt rejects it.
    /// </summary>
    public static double ToDouble(object? value) => value switch
    {
        double number => number,
        string text => double.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw Unfit(value, "a number"),
        _ => Convert(value, static v => System.Convert.ToDouble(v, CultureInfo.InvariantCulture)),
    };

    public static string? ToText(object? value) => System.Convert.ToString(value, CultureInfo.InvariantCulture);

    /// <summary>
    /// The long 3000000000 overflows in ToInt, for example, and is reported as not being an Int32.
    /// </summary>
    private static T Convert<T>(object? value, Func<object?, T> convert)
    {
        try
        {
            return convert(value);
        }
        catch (Exception e) when (e is InvalidCastException or OverflowException)
        {
            throw Unfit(value, typeof(T).Name);
        }
    }

    private static ExpressionException Unfit(object? value, string wanted) => new($"'{value}' is not {wanted}");
}
