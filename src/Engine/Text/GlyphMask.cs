namespace Shopvane.Engine;

/// <summary>A letter's shape, one byte of coverage per pixel. Left and top give its place from the letter's start on the base line, y downwards.</summary>
public sealed record GlyphMask(int Width, int Height, int Left, int Top, byte[] Coverage);
