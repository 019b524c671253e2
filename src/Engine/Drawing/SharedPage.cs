namespace Shopvane.Engine;

/// <summary>A texture that fills up with pictures as they are first seen.</summary>
internal sealed class SharedPage(int width, int height = SharedPage.Side) : Texture(width, height, null)
{
    /// <summary>The greatest height of a page. No picture is larger.</summary>
    public const int Side = 2048;

    /// <summary>How many sizes the device keeps of a page, each half of the one before. The edges around pictures allow no more.</summary>
    public const int Sizes = 3;

    /// <summary>The pictures that the device copies to this page, how often each is halved, and where it goes.</summary>
    public readonly List<(StoredPicture Picture, int Halvings, int X, int Y)> Pictures = [];

    /// <summary>The upper edge of the free part, in steps: from each X to the next one, everything below this Y is free.</summary>
    private readonly List<(int X, int Y)> steps = [(0, 0)];

    /// <summary>The device never frees this page: with software rendering, making a new one holds up the game for a quarter of a second.</summary>
    public bool IsKept { get; init; }

    /// <summary>How many of the <see cref="Pictures"/> the device has copied so far.</summary>
    public int Copied { get; set; }

    /// <summary>Rises when the page is emptied: whoever had a place here must ask for a new one.</summary>
    public int Refills { get; private set; }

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
        Refills++;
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
