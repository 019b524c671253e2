using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Quads as they were written last. Where nothing has changed they are shown again as they are.</summary>
internal sealed class KeptQuads
{
    private Vertex[] corners = [];
    private QuadRun[] runs = [];
    private int count, runCount;

    /// <summary>The frame that showed them last, and their place in it.</summary>
    private (int Frame, int Quad) place;
    private State shown;

    /// <summary>What the corners of something that rests depend on.</summary>
    /// <param name="ToScreen">From its own space.</param>
    /// <param name="Surroundings">Of the renderer that shows it.</param>
    /// <param name="Color">Its own.</param>
    /// <param name="Pages">The round in which its pictures took their places.</param>
    public readonly record struct State(Matrix4x4 ToScreen, DrawState Surroundings, Color Color, int Pages);

    /// <summary>False when they would look different now.</summary>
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

    /// <param name="list">Holds them as its last quads.</param>
    /// <param name="first">Where the list stood before them.</param>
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
