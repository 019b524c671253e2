/*
 * Keeps the keys in parallel arrays, checks their order and works out the slopes once in the
 * constructor, so that At only has to find the pair of keys around a time and interpolate.
 * TryParse builds a curve from text and reports bad input by returning false, whereas the
 * constructor throws.
 */
using System.Globalization;

namespace Shopvane.Engine;

/// <summary>A value over time, given by keys. Before the first and after the last one it stays level.</summary>
public sealed class Curve
{
    private readonly float[] times;
    private readonly float[] values;
    private readonly float[] slopes;

    /// <param name="shape">How the curve runs between the keys.</param>
    /// <param name="keys">Times in rising order, with their values.</param>
    public Curve(CurveShape shape, params ReadOnlySpan<(float Time, float Value)> keys)
    {
        Shape = shape;
        times = new float[keys.Length];
        values = new float[keys.Length];
        slopes = new float[keys.Length];
        for (var i = 0; i < keys.Length; i++)
            (times[i], values[i]) = keys[i];
        // Equal times are allowed and make the value jump.
        for (var i = 1; i < keys.Length; i++)
            if (times[i] < times[i - 1])
                throw new FormatException("the times of a curve must rise");
        // Needs all times and values in place. The first and last slopes stay 0, which makes a
        // smooth curve start and end flat.
        for (var i = 1; i + 1 < keys.Length; i++)
            slopes[i] = SlopeAt(i);
    }

    public CurveShape Shape { get; }

    /// <summary>The time of the last key.</summary>
    public float End => times.Length == 0 ? 0f : times[^1];

    /// <summary>Reads "time value | time value …", with "linear:" or "step:" before it for those shapes.</summary>
    public static bool TryParse(string text, out Curve? curve)
    {
        curve = null;
        var shape = CurveShape.Smooth;
        if (text.IndexOf(':') is > 0 and var colon)
        {
            if (!Enum.TryParse(text[..colon], ignoreCase: true, out shape))
                return false;
            text = text[(colon + 1)..];
        }
        var keys = new List<(float, float)>();
        foreach (var key in text.Split('|'))
        {
            var parts = key.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // Empty text fails here too, since it splits into one key without parts. Checking the
            // order here keeps the constructor from throwing.
            if (parts.Length != 2
                || !float.TryParse(parts[0], NumberStyles.Float, CultureInfo.InvariantCulture, out var time)
                || !float.TryParse(parts[1], NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
                || keys.Count > 0 && time < keys[^1].Item1)
                return false;
            keys.Add((time, value));
        }
        curve = new Curve(shape, System.Runtime.InteropServices.CollectionsMarshal.AsSpan(keys));
        return true;
    }

    public float At(float time)
    {
        var last = times.Length - 1;
        if (last < 0)
            return 0f;
        if (time <= times[0])
            return values[0];
        if (time >= times[last])
            return values[last];
        // The checks above ensure that a later key exists, so the loop stops in time. It passes
        // keys at exactly this time: with keys at 0, 1, 1 and 2, time 1 picks the second key at 1,
        // and length is never 0.
        var i = 0;
        while (times[i + 1] <= time)
            i++;
        var length = times[i + 1] - times[i];
        var t = (time - times[i]) / length;
        // Slopes are per second but t runs from 0 to 1, so Hermite needs them multiplied by the
        // length.
        return Shape switch
        {
            CurveShape.Step => values[i],
            CurveShape.Linear => values[i] + (values[i + 1] - values[i]) * t,
            _ => Hermite(values[i], slopes[i] * length, values[i + 1], slopes[i + 1] * length, t),
        };
    }

    private static float Hermite(float from, float fromSlope, float to, float toSlope, float t)
    {
        // With flat slopes from 0 to 10, t = 0.25 gives about 1.56 and t = 0.5 gives 5.
        var t2 = t * t;
        var t3 = t2 * t;
        return (2f * t3 - 3f * t2 + 1f) * from + (t3 - 2f * t2 + t) * fromSlope + (3f * t2 - 2f * t3) * to + (t3 - t2) * toSlope;
    }

    /// <summary>The harmonic mean of both sides keeps the curve between its keys.</summary>
    private float SlopeAt(int i)
    {
        var before = Slope(i - 1);
        var after = Slope(i);
        // Slopes of 1 and 3 give 1.5. Where the direction turns or one side is level the result is
        // 0, which also avoids dividing by zero.
        return before * after <= 0f ? 0f : 2f * before * after / (before + after);
    }

    /// <summary>
    /// A jump between equal times counts as level, so the curve runs flat into it and out of it.
    /// </summary>
    private float Slope(int i) => times[i + 1] > times[i] ? (values[i + 1] - values[i]) / (times[i + 1] - times[i]) : 0f;
}
