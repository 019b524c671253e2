using System.Runtime.InteropServices;

namespace Shopvane.Engine;

/// <summary>What the one shader reads: a place on the screen, a place in the texture, and three colours.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    /// <summary>Set on <see cref="Slot"/>: the texture's red, green and blue stand for the three colours, added to what is there.</summary>
    public const uint Channels = 1u << 8;

    public float X, Y, W;
    public float U, V;

    /// <summary>Premultiplied.</summary>
    public uint Color;

    /// <summary>Added light, with the share of gray as alpha; the middle tone in channel mode.</summary>
    public uint Extra0;

    /// <summary>The share of sepia as red; the dark tone in channel mode.</summary>
    public uint Extra1;

    /// <summary>The texture's slot, 0 to 7, and the mode.</summary>
    public uint Slot;
}
