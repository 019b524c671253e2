namespace Shopvane.Engine;

/// <summary>Draws the mask of one letter. The desktop has one; tests do without.</summary>
public interface IGlyphPainter
{
    /// <summary>Whether the font has the letter. If it doesn't, an empty box is painted instead.</summary>
    /// <param name="font">The font to look in.</param>
    /// <param name="letter">The letter's code point.</param>
    bool Has(Font font, int letter);

    /// <param name="font">The font that has the letter.</param>
    /// <param name="letter">Its code point.</param>
    /// <param name="size">The text size in pixels.</param>
    /// <param name="thicker">How far the shape grows to each side, in pixels.</param>
    /// <param name="shift">How far the letter starts to the right within its first pixel.</param>
    GlyphMask? Paint(Font font, int letter, float size, float thicker, float shift);
}
