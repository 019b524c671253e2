using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// Keeps the letters of an unmoving text as they were written last. As long as nothing changes, they are shown again without being looked up.
/// </summary>
internal sealed class TextPrint
{
    private readonly KeptQuads letters = new();
    private State shown;

    /// <summary>Everything that the letters on the screen depend on, apart from the text itself.</summary>
    /// <param name="Place">The upper left corner, in pixels.</param>
    /// <param name="Size">The text size, in pixels.</param>
    /// <param name="Style">Colours and outline.</param>
    /// <param name="Surroundings">The look of the renderer that shows them.</param>
    /// <param name="Glyphs">The <see cref="GlyphCache.Refills"/> in which their masks were drawn.</param>
    public readonly record struct State(Vector2 Place, Vector2 Size, TextStyle Style, DrawState Surroundings, int Glyphs);

    /// <summary>Forgets the letters, because the text is another one now.</summary>
    public void Forget() => shown = default;

    /// <summary>Shows the letters again; false when they would look different now.</summary>
    public bool TryRepeat(DrawList list, in State state)
    {
        if (shown != state)
            return false;
        letters.Repeat(list);
        return true;
    }

    /// <param name="list">The list whose last quads are the letters.</param>
    /// <param name="first">Where the list ended before them.</param>
    /// <param name="state">The state in which they were written.</param>
    public void Keep(DrawList list, (int Quad, int Run) first, in State state)
    {
        letters.Keep(list, first);
        shown = state;
    }
}
