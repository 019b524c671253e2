using System.Globalization;
using System.Runtime.CompilerServices;

namespace Shopvane.Engine;

/// <summary>Red, green, blue and alpha from 0 to 1, not premultiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1f)
{
    public static readonly Color White = new(1f, 1f, 1f);
    public static readonly Color Black = new(0f, 0f, 0f);
    public static readonly Color Clear = new(0f, 0f, 0f, 0f);
    public static readonly Color Red = new(1f, 0f, 0f);
    public static readonly Color Green = new(0f, 1f, 0f);
    public static readonly Color Yellow = new(1f, 1f, 0f);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Color Lerp(Color a, Color b, float t)
    {
        t = Maths.Clamp01(t);
        return new Color(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }

    /// <param name="hue">0 and 1 are red, a third is green.</param>
    public static Color FromHsv(float hue, float saturation, float value)
    {
        return new Color(Part(5f), Part(3f), Part(1f));

        float Part(float place)
        {
            var k = Maths.Repeat(place + hue * 6f, 6f);
            return value - value * saturation * Maths.Clamp01(MathF.Min(k, 4f - k));
        }
    }

    /// <summary>Reads "#RRGGBB", "#RRGGBBAA", the same without "#", or "r g b [a]" with parts from 0 to 1.</summary>
    public static bool TryParse(string? text, out Color color)
    {
        color = White;
        if (string.IsNullOrWhiteSpace(text))
            return false;
        var s = text.Trim();
        if (s.Contains(' ') || s.Contains(','))
        {
            Span<float> v = [0f, 0f, 0f, 1f];
            if (!ValueText.TryFloats(s, v, out var count) || count < 3)
                return false;
            color = new Color(v[0], v[1], v[2], v[3]);
            return true;
        }
        if (s[0] == '#')
            s = s[1..];
        if (s.Length is not (6 or 8) || !uint.TryParse(s, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var n))
            return false;
        if (s.Length == 6)
            n = n << 8 | 0xFF;
        color = new Color((n >> 24) / 255f, (n >> 16 & 0xFF) / 255f, (n >> 8 & 0xFF) / 255f, (n & 0xFF) / 255f);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour");

    /// <summary>Bytes in the order R, G, B, A, as the graphics card reads them on a little-endian machine.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public uint ToRgba() => ToByte(R) | ToByte(G) << 8 | ToByte(B) << 16 | ToByte(A) << 24;

    public override string ToString() => $"#{ToByte(R):X2}{ToByte(G):X2}{ToByte(B):X2}{ToByte(A):X2}";

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint ToByte(float part) => (uint)(int)(float.MinNative(float.MaxNative(part, 0f), 1f) * 255f + 0.5f);
}
