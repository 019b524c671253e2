namespace Shopvane.Engine;

/// <summary>A letter's mask in a texture, with its place in pixels from its start on the base line, y upwards.</summary>
public sealed record Glyph(Texture Texture, Rect Uv, Rect Place);
