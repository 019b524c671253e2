/*
 * Rebuilds the benchmark's test scene without the engine's drawing, for comparison. The
 * constructor looks up pictures, texts and glyphs once, and Draw then reads only the current
 * positions, so later changes to a text, picture or size don't show. Sizes are fixed to those of
 * the test scene instead of being read from the objects.
 */
using System.Numerics;
using Shopvane.Engine;

namespace Shopvane.Bench;

/// <summary>The sprites and labels below an interface's root, drawn by a <see cref="PlainBatch"/>.</summary>
internal sealed class PlainFrame
{
    private const float TextSize = 18f;

    private readonly PlainBatch batch = new();
    private readonly List<(SceneObject Owner, Rect Place, Rect Uv)> pictures = [];
    private readonly List<(SceneObject Owner, string Text, Vector2 Start)> texts = [];
    private readonly Dictionary<char, (Rect, Rect, float)> letters, rims;

    public PlainFrame(SceneObject root)
    {
        letters = Letters(0f);
        rims = Letters(0.2f);
        // Only direct children count, and those with neither sprite nor label are skipped. Each
        // sprite must already have its picture.
        foreach (var owner in root.Children)
            if (owner.Get<Sprite>() is { } sprite)
            {
                var (_, area) = ((SharedPicture)sprite.Picture!.Texture).Place(1f);
                var pad = sprite.Picture.Pad;
                // The padding widens the 24 units on each side: with a pad of 1 the rectangle runs
                // from -13 to 13.
                pictures.Add((owner, new Rect(-12f - pad, -12f - pad, 24f + 2f * pad, 24f + 2f * pad), area));
            }
            else if (owner.Get<Label>() is { } label)
                texts.Add((owner, label.Text, -label.PrintedSize / 2f));
    }

    public int Quads => batch.Count;

    public void Draw()
    {
        batch.Begin();
        foreach (var (owner, place, uv) in pictures)
        {
            var at = owner.LocalPosition;
            batch.Draw(place with { X = at.X + place.X, Y = at.Y + place.Y }, uv, uint.MaxValue);
        }
        batch.BeginText();
        foreach (var (owner, text, start) in texts)
        {
            var at = new Vector2(owner.LocalPosition.X, owner.LocalPosition.Y) + start;
            // Three passes from back to front: a black rim one unit lower as a shadow, the black
            // rim itself, and the white letters. A text of seven visible letters thus takes 21
            // rectangles.
            batch.Text(text, at - Vector2.UnitY, rims, 0xFF000000);
            batch.Text(text, at, rims, 0xFF000000);
            batch.Text(text, at, letters, uint.MaxValue);
        }
        batch.End();
    }

    private static Dictionary<char, (Rect, Rect, float)> Letters(float outline)
    {
        var font = Font.Default;
        // An outline of 0.2 adds 0.2 / 2 * 18 = 1.8 to the thickness.
        var thicker = (font.Weight + outline) / 2f * TextSize;
        // Only these characters can be printed, so the labels of the test scene must keep to them.
        return "0123456789 coins".Distinct().ToDictionary(static letter => letter, letter =>
        {
            var glyph = GlyphCache.Get(font, letter, TextSize, thicker, 0);
            return (glyph?.Place ?? default, glyph?.Uv ?? default, font.Advance(letter) * TextSize);
        });
    }
}
