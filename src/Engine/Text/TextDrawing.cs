using System.Numerics;

namespace Shopvane.Engine;

public static class TextDrawing
{
    /// <summary>Draws a laid-out text, as sharp as the screen allows.</summary>
    /// <param name="list">It stands in the text's space.</param>
    /// <param name="layout">Where the letters are.</param>
    /// <param name="origin">The upper left corner.</param>
    /// <param name="size">The text size in the units of this space.</param>
    /// <param name="style">Colours and outline.</param>
    public static void Text(this DrawList list, TextLayout layout, Vector2 origin, Vector2 size, TextStyle style)
    {
        var pixels = size.Y * list.PixelScale;
        if (pixels < 1f)
            return;
        if (style.OutlineWidth > 0f && style.Outline.A > 0f)
        {
            // Drawn twice, the second a little lower: the rim looks thicker below, like an edge in the light.
            Letters(list, layout, origin - new Vector2(0f, 0.06f * size.Y), size, pixels, style.OutlineWidth, style.Outline, false);
            Letters(list, layout, origin, size, pixels, style.OutlineWidth, style.Outline, false);
        }
        Letters(list, layout, origin, size, pixels, 0f, style.Color, true);
    }

    private static void Letters(DrawList list, TextLayout layout, Vector2 origin, Vector2 size, float pixels, float outline, Color color, bool marks)
    {
        for (var i = 0; i < layout.Letters.Count; i++)
        {
            var letter = layout.Letters[i];
            if (letter.Letter == ' ')
                continue;
            var thicker = (letter.Font.Weight + outline) / 2f * pixels;
            if (GlyphCache.Get(letter.Font, letter.Letter, pixels, thicker, out var maskSize) is not { } glyph)
                continue;
            var unit = size / maskSize;
            var place = new Rect(
                origin.X + letter.X * size.X + glyph.Place.X * unit.X,
                origin.Y + letter.Y * size.Y + glyph.Place.Y * unit.Y,
                glyph.Place.Width * unit.X,
                glyph.Place.Height * unit.Y);
            list.Quad(glyph.Texture, glyph.Uv, place, marks && letter.Color is { } mark ? mark.WithAlpha(color.A) : color);
        }
    }
}
