namespace Shopvane.Engine;

/// <summary>A texture that fills up with pictures as they are first seen.</summary>
internal sealed class SharedPage(int width, int height = SharedPage.Side) : Texture(width, height, null)
{
    /// <summary>The greatest height. No picture here is larger.</summary>
    public const int Side = 2048;

    /// <summary>Pictures may be drawn smaller than they lie here. The edges around them allow two steps down.</summary>
    public const int Sizes = 3;

    /// <summary>The device never gives it back: making one stops the picture for a quarter of a second where the processor draws.</summary>
    public bool IsKept { get; init; }

    /// <summary>What the device copies here, how often it is halved, and where it goes.</summary>
    public readonly List<(StoredPicture Picture, int Halvings, int X, int Y)> Pictures = [];

    /// <summary>Where the free part begins: from each X to the next one, below this Y.</summary>
    private readonly List<(int X, int Y)> steps = [(0, 0)];

    /// <summary>How many of them it has copied.</summary>
    public int Copied { get; set; }

    /// <summary>Rises when it is emptied: whoever had a place here must ask for a new one.</summary>
    public int Round { get; private set; }

    /// <summary>Puts a picture as high up as it fits. Null when there is no room.</summary>
    public (int X, int Y)? Take(StoredPicture picture, int halvings)
    {
        var (width, height) = (picture.Width >> halvings, picture.Height >> halvings);
        var (first, top) = (-1, Height - height + 1);
        for (var i = 0; i < steps.Count && steps[i].X + width <= Width; i++)
        {
            var lowest = steps[i].Y;
            for (var k = i + 1; k < steps.Count && steps[k].X < steps[i].X + width; k++)
                lowest = Math.Max(lowest, steps[k].Y);
            if (lowest < top)
                (first, top) = (i, lowest);
        }
        if (first < 0)
            return null;
        var x = steps[first].X;
        Cover(first, x + width, top + height);
        Pictures.Add((picture, halvings, x, top));
        Touch(0, 0);
        return (x, top);
    }

    public void Clear()
    {
        Pictures.Clear();
        steps.Clear();
        steps.Add((0, 0));
        Copied = 0;
        Round++;
    }

    private void Cover(int first, int end, int bottom)
    {
        var next = first;
        while (next < steps.Count && steps[next].X < end)
            next++;
        var rest = steps[next - 1].Y;
        var x = steps[first].X;
        steps.RemoveRange(first, next - first);
        if (end < (first < steps.Count ? steps[first].X : Width))
            steps.Insert(first, (end, rest));
        steps.Insert(first, (x, bottom));
    }
}
