namespace Shopvane.Engine;

/// <summary>One byte of coverage a pixel; left and top say where it lies from the letter's start on the base line, y downwards.</summary>
public sealed record GlyphMask(int Width, int Height, int Left, int Top, byte[] Coverage);
