using System.Numerics;

namespace Shopvane.Engine;

/// <summary>The letters of a text that rests, as they were written last. As long as nothing has changed they are shown again without being looked up.</summary>
internal sealed class TextPrint
{
    private readonly KeptQuads letters = new();
    private State shown;

    /// <summary>All that the letters on the screen depend on, beside the text itself.</summary>
    /// <param name="Place">Of the upper left corner, in pixels.</param>
    /// <param name="Size">Of the letters, in pixels.</param>
    /// <param name="Style">Colours and outline.</param>
    /// <param name="Surroundings">Of the renderer that shows them.</param>
    /// <param name="Glyphs">The round in which their masks were drawn.</param>
    public readonly record struct State(Vector2 Place, Vector2 Size, TextStyle Style, DrawState Surroundings, int Glyphs);

    /// <summary>The text is another one.</summary>
    public void Forget() => shown = default;

    /// <summary>False when it would look different now.</summary>
    public bool TryRepeat(DrawList list, in State state)
    {
        if (shown != state)
            return false;
        letters.Repeat(list);
        return true;
    }

    /// <param name="list">Holds the letters as its last quads.</param>
    /// <param name="first">Where the list stood before them.</param>
    /// <param name="state">How they were written.</param>
    public void Keep(DrawList list, (int Quad, int Run) first, in State state)
    {
        letters.Keep(list, first);
        shown = state;
    }
}
