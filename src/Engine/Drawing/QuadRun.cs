namespace Shopvane.Engine;

/// <summary>Quads that follow each other and use the same texture.</summary>
/// <param name="Texture">The shared page, for pictures that lie on one.</param>
/// <param name="IsSimple">Whether they are pictures or plain areas without colour effects.</param>
/// <param name="Pixels">Roughly how many pixels of the screen they cover. Only counted for simple ones.</param>
internal record struct QuadRun(Texture Texture, bool IsSimple, int Count, float Pixels)
{
    public bool TryGrow(Texture texture, bool isSimple, int count, float pixels)
    {
        if (!ReferenceEquals(Texture, texture) || IsSimple != isSimple)
            return false;
        Count += count;
        Pixels += pixels;
        return true;
    }
}
