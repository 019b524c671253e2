/*
 * Turns single letters into coverage masks, one byte a pixel, by drawing their outlines with Skia.
 * Has and Paint both get their typeface through Face, which opens a font file on first use and
 * then answers from the faces dictionary. Nothing here keeps the finished masks, so each Paint
 * call draws anew.
 */
using SkiaSharp;

namespace Shopvane.Engine.Desktop;

/// <summary>Draws letters from the font files of the content: their outline filled, and thickened by a round stroke.</summary>
internal sealed class SkiaGlyphPainter : IGlyphPainter
{
    private readonly Dictionary<int, SKTypeface?> faces = [];

    /// <summary>Skia reads all fonts of the system before its first letter. This lets it begin in the background.</summary>
    public static void Prepare() => Task.Run(static () => SKFontManager.Default);

    public bool Has(Font font, int letter)
    {
        if (Face(font) is not { } face)
            return false;
        using var sized = new SKFont(face);
        return sized.ContainsGlyph(letter);
    }

    /// <summary>
    /// Null when the font has no file or the letter has no outline, such as a space. A letter that
    /// the font lacks gets glyph 0, the font's own placeholder, so only Has can tell that.
    /// </summary>
    public GlyphMask? Paint(Font font, int letter, float size, float thicker, float shift)
    {
        if (Face(font) is not { } face)
            return null;
        using var sized = new SKFont(face, size) { Subpixel = true, Hinting = SKFontHinting.None };
        var id = sized.GetGlyph(letter);
        using var path = sized.GetGlyphPath(id);
        if (path is null || path.IsEmpty)
            return null;
        path.Offset(shift, 0f);
        var bounds = path.Bounds;
        // One pixel more than the stroke leaves room for smoothed edges. With thicker 1, an
        // outline from 0.6 to 7.2 grows to -1.4 to 9.2, so left is -2 and width 12.
        bounds.Inflate(thicker + 1f, thicker + 1f);
        var (left, top) = ((int)MathF.Floor(bounds.Left), (int)MathF.Floor(bounds.Top));
        var (width, height) = ((int)MathF.Ceiling(bounds.Right) - left, (int)MathF.Ceiling(bounds.Bottom) - top);
        var coverage = new byte[width * height];
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        using (var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round })
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Translate(-left, -top);
            if (thicker > 0f)
            {
                paint.Style = SKPaintStyle.StrokeAndFill;
                // A stroke lies half inside the outline, so only half its width thickens the
                // letter.
                paint.StrokeWidth = thicker * 2f;
            }
            canvas.DrawPath(path, paint);
        }
        var pixels = bitmap.GetPixelSpan();
        // Row by row, because the bitmap's rows may be padded beyond the width.
        for (var y = 0; y < height; y++)
            pixels.Slice(y * bitmap.RowBytes, width).CopyTo(coverage.AsSpan(y * width));
        return new GlyphMask(width, height, left, top, coverage);
    }

    private SKTypeface? Face(Font font)
    {
        // A null is kept too, so a missing file is looked for once per font.
        if (!faces.TryGetValue(font.Id, out var face))
            faces[font.Id] = face = Open(Path.ChangeExtension(font.AssetPath, ".ttf"));
        return face;
    }

    /// <summary>A font on the disk isn't loaded into memory, because few of its letters are ever needed.</summary>
    private static SKTypeface? Open(string path)
    {
        using var file = Assets.OpenFile("fonts", path);
        return file is null ? null : SKTypeface.FromData(file is FileStream onDisk ? SKData.Create(onDisk.Name) : SKData.Create(file));
    }
}
