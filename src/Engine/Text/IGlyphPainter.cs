namespace Shopvane.Engine;

/// <summary>Draws the mask of one letter. The desktop has one; tests do without.</summary>
public interface IGlyphPainter
{
    /// <param name="font">The font that has the letter.</param>
    /// <param name="letter">Its code point.</param>
    /// <param name="size">The text size in pixels.</param>
    /// <param name="thicker">How far the shape grows to each side, in pixels.</param>
    /// <param name="shift">How far the letter starts to the right within its first pixel.</param>
    GlyphMask? Paint(Font font, int letter, float size, float thicker, float shift);
}
