namespace Shopvane.ContentBuilder;

/// <summary>Premultiplied RGBA pixels.</summary>
internal sealed record Picture(int Width, int Height, byte[] Pixels);
