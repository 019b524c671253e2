using System.Numerics;

namespace Shopvane.Engine;

public static class TextDrawing
{
    /// <summary>Letters start at one of four places within a pixel.</summary>
    internal const int Quarters = 4;

    /// <summary>Draws a laid-out text, as sharp as the screen allows.</summary>
    /// <param name="list">Must be set up for the text's space.</param>
    /// <param name="layout">Where the letters are.</param>
    /// <param name="origin">The upper left corner.</param>
    /// <param name="size">The text size in the units of this space.</param>
    /// <param name="style">Colours and outline.</param>
    public static void Text(this DrawList list, TextLayout layout, Vector2 origin, Vector2 size, TextStyle style)
    {
        var pixels = size.Y * list.PixelScale;
        if (pixels < 1f)
            return;
        // Text at rest lies exactly on the pixels. While it moves or grows it glides between them instead of jumping.
        var place = list.IsUpright ? new Vector3(list.ToPixels(origin), pixels) : new Vector3(float.NaN);
        var rests = Vector3.DistanceSquared(place, layout.LastPlace) < 1e-4f;
        layout.LastPlace = place;
        var state = new TextPrint.State(new Vector2(place.X, place.Y), size * list.UnitInPixels, style, list.State, GlyphCache.Refills);
        if (rests && layout.Print.TryRepeat(list, state))
            return;
        var first = list.BeginRun();
        var seen = style.Color.A * list.Alpha;
        if (style.OutlineWidth > 0f && style.Outline.A > 0f && seen > 0f)
        {
            // An outline would show through fading letters, so it fades faster than they do. It is drawn twice, hence the square root.
            var rim = style.Outline.WithAlpha(style.Outline.A * (1f - MathF.Sqrt(1f - MathF.Min(1f, seen * seen * seen))) / list.Alpha);
            // The first outline lies a little lower, which makes the lower edge thicker, like an edge in the light.
            Letters(list, layout, origin - new Vector2(0f, 0.06f * size.Y), size, pixels, style.OutlineWidth, rim, marks: false, rests);
            Letters(list, layout, origin, size, pixels, style.OutlineWidth, rim, marks: false, rests);
        }
        Letters(list, layout, origin, size, pixels, 0f, style.Color, marks: true, rests);
        if (rests)
            layout.Print.Keep(list, first, state);
    }

    private static void Letters(
        DrawList list, TextLayout layout, Vector2 origin, Vector2 size, float pixels, float outline, Color color, bool marks, bool rests)
    {
        var maskSize = rests ? pixels : GlyphCache.SharedSize(pixels);
        var unit = size / maskSize;
        for (var i = 0; i < layout.Letters.Count; i++)
        {
            var letter = layout.Letters[i];
            if (letter.Letter == ' ')
                continue;
            var shade = marks && letter.Color is { } mark ? mark.WithAlpha(color.A) : color;
            var thicker = (letter.Font.Weight + outline) / 2f * maskSize;
            var start = origin + new Vector2(letter.X, letter.Y) * size;
            if (rests)
            {
                var onScreen = list.ToPixels(start);
                var quarter = MathF.Floor(onScreen.X * Quarters + 0.5f);
                var left = MathF.Floor(quarter / Quarters);
                if (GlyphCache.Get(letter.Font, letter.Letter, maskSize, thicker, (int)(quarter - left * Quarters)) is { } sharp)
                    list.PixelQuad(sharp.Texture, sharp.Uv, sharp.Place with { X = left + sharp.Place.X, Y = MathF.Round(onScreen.Y) + sharp.Place.Y }, shade);
                continue;
            }
            if (GlyphCache.Get(letter.Font, letter.Letter, maskSize, thicker, 0) is not { } glyph)
                continue;
            var place = new Rect(
                start.X + glyph.Place.X * unit.X,
                start.Y + glyph.Place.Y * unit.Y,
                glyph.Place.Width * unit.X,
                glyph.Place.Height * unit.Y);
            list.Quad(glyph.Texture, glyph.Uv, place, shade);
        }
    }
}
