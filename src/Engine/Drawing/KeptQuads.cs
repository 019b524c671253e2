using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Keeps the quads that were written last and shows them again as long as nothing has changed.</summary>
internal sealed class KeptQuads
{
    private Vertex[] corners = [];
    private QuadRun[] runs = [];
    private int count, runCount;

    /// <summary>The frame that last showed the quads, and their place in it.</summary>
    private (int Frame, int Quad) place;
    private State shown;

    /// <summary>Everything that the corners of an unmoving thing depend on.</summary>
    /// <param name="ToScreen">From the thing's own space to the screen.</param>
    /// <param name="Surroundings">The look of the renderer that shows it.</param>
    /// <param name="Color">The thing's own colour.</param>
    /// <param name="Pages">The <see cref="SharedPages.Refills"/> in which its pictures got their places.</param>
    public readonly record struct State(Matrix4x4 ToScreen, DrawState Surroundings, Color Color, int Pages);

    /// <summary>Shows the quads again; false when they would look different now.</summary>
    public bool TryRepeat(DrawList list, in State state)
    {
        if (shown != state)
            return false;
        Repeat(list);
        return true;
    }

    public void Forget() => shown = default;

    public void Repeat(DrawList list) => list.Repeat(corners.AsSpan(0, count * 4), runs.AsSpan(0, runCount), ref place);

    public void Keep(DrawList list, (int Quad, int Run) first, in State state)
    {
        Keep(list, first);
        shown = state;
    }

    /// <param name="list">The list whose last quads are kept.</param>
    /// <param name="first">Where the list ended before they were written.</param>
    public void Keep(DrawList list, (int Quad, int Run) first)
    {
        count = list.QuadCount - first.Quad;
        if (corners.Length < count * 4)
            corners = new Vertex[count * 4];
        list.Vertices[(first.Quad * 4)..].CopyTo(corners);
        var theirs = list.RunsFrom(first.Run);
        runCount = theirs.Length;
        if (runs.Length < runCount)
            runs = new QuadRun[runCount];
        theirs.CopyTo(runs);
        place = default;
    }
}
