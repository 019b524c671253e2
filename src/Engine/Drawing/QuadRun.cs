namespace Shopvane.Engine;

/// <summary>Quads that follow each other in one texture.</summary>
/// <param name="Texture">A page, where pictures share one.</param>
/// <param name="IsSimple">They are pictures or areas whose colours are only multiplied.</param>
/// <param name="Count">How many there are.</param>
/// <param name="Pixels">How much of the screen simple ones cover, roughly.</param>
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
