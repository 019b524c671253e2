using System.Runtime.InteropServices;

namespace Shopvane.Engine;

/// <summary>What the shaders read: a place on the screen, a place in the texture, and three colours.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    /// <summary>Values of <see cref="Mode"/>: a picture, a letter, no texture at all.</summary>
    public const uint Picture = 0, Letter = 1, Plain = 2;

    /// <summary>Another value of <see cref="Mode"/>: the texture's red, green and blue tell how much of each of the three colours is added.</summary>
    public const uint Channels = 3;

    public float X, Y, W;
    public float U, V;

    /// <summary>Premultiplied.</summary>
    public uint Color;

    /// <summary>Added light, with the share of gray as alpha; the middle tone in channel mode.</summary>
    public uint Extra0;

    /// <summary>The share of sepia as red; the dark tone in channel mode.</summary>
    public uint Extra1;

    /// <summary>How the texture is used.</summary>
    public uint Mode;
}
