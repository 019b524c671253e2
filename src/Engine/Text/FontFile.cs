namespace Shopvane.Engine;

/// <summary>A font as its file, for whoever draws the letters.</summary>
public sealed class FontFile(byte[] bytes) : Asset
{
    public byte[] Bytes => bytes;
}
