using System.Globalization;
using System.Text;
using Shopvane.Engine;
using SkiaSharp;

namespace Shopvane.ContentBuilder;

/// <summary>
/// What text layout needs of a font, in em: "ascent descent lineHeight", then "codepoint advance" for each glyph.
/// Fonts with thousands of square glyphs say "default 1" once and list only the others.
/// </summary>
internal static class FontMeasures
{
    private const float Size = 1000f;
    private const int ManyGlyphs = 5000;

    public static void Run(string source, OutputFolder output, Problems problems)
    {
        foreach (var file in Directory.EnumerateFiles(Path.Combine(source, "fonts"), "*.ttf"))
        {
            var to = output.Keep($"fonts/{Path.GetFileNameWithoutExtension(file)}.font");
            if (File.Exists(to) && File.GetLastWriteTimeUtc(to) > File.GetLastWriteTimeUtc(file))
                continue;
            using var face = SKTypeface.FromFile(file);
            if (face is null)
                problems.Add(file, 1, "CB012", "this is no font");
            else
                AtomicFile.Write(to, Encoding.UTF8.GetBytes(Measure(face)));
        }
    }

    private static string Measure(SKTypeface face)
    {
        using var font = new SKFont(face, Size) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
        var metrics = font.Metrics;
        var glyphs = new List<(int Code, float Advance)>();
        for (var code = 0x20; code < 0x30000; code++)
            if (code is < 0xD800 or > 0xDFFF && font.GetGlyph(code) is not 0 and var glyph)
                glyphs.Add((code, font.GetGlyphWidths([glyph])[0] / Size));
        var text = new StringBuilder();
        text.AppendLine(Numbers(-metrics.Ascent / Size, metrics.Descent / Size, (metrics.Descent - metrics.Ascent + metrics.Leading) / Size));
        var isMany = glyphs.Count > ManyGlyphs;
        if (isMany)
            text.AppendLine("default 1");
        foreach (var (code, advance) in glyphs)
            if (!isMany || advance != 1f)
                text.Append(code).Append(' ').AppendLine(Numbers(advance));
        return text.ToString();
    }

    private static string Numbers(params float[] values) =>
        string.Join(' ', values.Select(v => MathF.Round(v, 4).ToString(CultureInfo.InvariantCulture)));
}
