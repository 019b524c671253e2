namespace Shopvane.Engine;

/// <summary>
/// Triangles that one draw call can show: all pictures come from one texture, and all letters from another. With software
/// rendering, each further texture that a call could choose from would cost as much time as the one in use.
/// </summary>
public sealed class DrawBatch
{
    public Texture? Pictures, Letters;
    public int FirstIndex, IndexCount;

    /// <summary>Whether it only holds plain pictures and areas, which a shorter shader draws in half the time.</summary>
    public bool IsSimple;

    /// <summary>Makes room for a texture; false when it needs another batch.</summary>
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
