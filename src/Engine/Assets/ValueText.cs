using System.Globalization;
using System.Numerics;

namespace Shopvane.Engine;

/// <summary>How plain values are written in templates, clips and tables.</summary>
public static class ValueText
{
    private static readonly char[] Gaps = [' ', ',', '\t', '\n', '\r'];

    /// <summary>Reads a value of a plain type: texts, numbers, names of enumerations, "x y z", colours, layers.</summary>
    public static bool TryParse(Type type, string text, out object? value)
    {
        value = null;
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return text.Length == 0 || TryParse(inner, text, out value);
        if (type == typeof(string))
        {
            value = text;
            return true;
        }
        text = text.Trim();
        if (type.IsEnum)
            return Enum.TryParse(type, text, ignoreCase: true, out value);
        if (type == typeof(bool))
        {
            value = text is "true" or "True" or "1";
            return (bool)value || text is "false" or "False" or "0";
        }
        if (type == typeof(Layer))
        {
            value = (Layer)text;
            return text.Length > 0;
        }
        if (type == typeof(Color))
        {
            var ok = Color.TryParse(text, out var color);
            value = color;
            return ok;
        }
        if (type == typeof(Curve))
        {
            var ok = Curve.TryParse(text, out var curve);
            value = curve;
            return ok;
        }
        if (type == typeof(char))
        {
            value = text.Length == 1 ? text[0] : default;
            return text.Length == 1;
        }
        if (type.IsPrimitive || type == typeof(decimal))
            return TryNumber(type, text, out value);
        return TryVector(type, text, out value);
    }

    public static bool TryFloats(string text, Span<float> into, out int count)
    {
        count = 0;
        foreach (var part in text.Split(Gaps, StringSplitOptions.RemoveEmptyEntries))
        {
            if (count == into.Length || !float.TryParse(part, NumberStyles.Float, CultureInfo.InvariantCulture, out into[count]))
                return false;
            count++;
        }
        return true;
    }

    private static bool TryNumber(Type type, string text, out object? value)
    {
        value = null;
        try
        {
            value = Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
            return true;
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException)
        {
            return false;
        }
    }

    private static bool TryVector(Type type, string text, out object? value)
    {
        value = null;
        Span<float> v = stackalloc float[6];
        if (!TryFloats(text, v, out var n))
            return false;
        value = n switch
        {
            2 when type == typeof(Vector2) => new Vector2(v[0], v[1]),
            2 or 3 when type == typeof(Vector3) => new Vector3(v[0], v[1], v[2]),
            3 or 4 when type == typeof(Vector4) => new Vector4(v[0], v[1], v[2], v[3]),
            1 when type == typeof(Quaternion) => Maths.FromEuler(new Vector3(0f, 0f, v[0])),
            3 when type == typeof(Quaternion) => Maths.FromEuler(new Vector3(v[0], v[1], v[2])),
            4 when type == typeof(Rect) => new Rect(v[0], v[1], v[2], v[3]),
            6 when type == typeof(Bounds) => new Bounds(new Vector3(v[0], v[1], v[2]), new Vector3(v[3], v[4], v[5])),
            _ => null,
        };
        return value != null;
    }
}
