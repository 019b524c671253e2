namespace Shopvane.Engine;

/// <summary>A texture that fills up with pictures as they are first seen.</summary>
internal sealed class SharedPage() : Texture(Side, Side, null)
{
    public const int Side = 2048;

    /// <summary>Pictures may be drawn smaller than they lie here. The edges around them allow two steps down.</summary>
    public const int Sizes = 3;

    /// <summary>The device never gives it back.</summary>
    public bool IsKept { get; init; }

    /// <summary>What the device copies here, how often it is halved, and where it goes.</summary>
    public readonly List<(StoredPicture Picture, int Halvings, int X, int Y)> Pictures = [];

    /// <summary>How many of them it has copied.</summary>
    public int Copied { get; set; }

    /// <summary>Rises when it is emptied: whoever had a place here must ask for a new one.</summary>
    public int Round { get; private set; }

    public void Expect(StoredPicture picture, int halvings, int x, int y)
    {
        Pictures.Add((picture, halvings, x, y));
        Touch(0, 0);
    }

    public void Clear()
    {
        Pictures.Clear();
        Copied = 0;
        Round++;
    }
}
