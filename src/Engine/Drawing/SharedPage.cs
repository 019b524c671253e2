namespace Shopvane.Engine;

/// <summary>A texture that fills up with pictures from many pages as they are first seen.</summary>
internal sealed class SharedPage() : Texture(Side, Side, null)
{
    public const int Side = 2048;

    /// <summary>Pictures that the device has still to copy here: from which pixels of which page, and to where.</summary>
    public readonly List<(Texture Page, int FromX, int FromY, int Width, int Height, int X, int Y)> Waiting = [];

    public void Expect(Texture page, int fromX, int fromY, int width, int height, int x, int y)
    {
        Waiting.Add((page, fromX, fromY, width, height, x, y));
        Touch(0, 0);
    }
}
