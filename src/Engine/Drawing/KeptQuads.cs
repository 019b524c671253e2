using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Quads as they were written last. Where nothing has changed they are shown again as they are.</summary>
internal sealed class KeptQuads
{
    private Vertex[] corners = [];
    private Texture[] textures = [];
    private int count;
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

    public void Repeat(DrawList list) => list.Write(corners.AsSpan(0, count * 4), textures);

    public void Keep(DrawList list, int first, in State state)
    {
        Keep(list, first);
        shown = state;
    }

    /// <param name="list">Holds them as its last quads.</param>
    /// <param name="first">The first of them.</param>
    public void Keep(DrawList list, int first)
    {
        count = list.QuadCount - first;
        if (textures.Length < count)
            (textures, corners) = (new Texture[count], new Vertex[count * 4]);
        list.Vertices[(first * 4)..].CopyTo(corners);
        for (var i = 0; i < count; i++)
            textures[i] = list.TextureOf(first + i);
    }
}
