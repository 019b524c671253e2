namespace Shopvane.Engine;

/// <summary>
/// A run of triangles that one call can draw: all pictures in one texture, and all letters. Where the processor draws, each
/// texture more that a call could choose from would cost as much time as the one that is needed.
/// </summary>
public sealed class DrawBatch
{
    public Texture? Pictures, Letters;
    public int FirstIndex, IndexCount;

    /// <summary>All in it are plain pictures and areas, which the short shader draws in half the time.</summary>
    public bool IsSimple;

    /// <summary>False when the texture needs a call of its own.</summary>
    internal bool Takes(Texture texture)
    {
        if (texture.Mode == Vertex.Plain)
            return true;
        ref var place = ref texture.Mode == Vertex.Letter ? ref Letters : ref Pictures;
        if (place is not null && !ReferenceEquals(place, texture))
            return false;
        place = texture;
        return true;
    }
}
