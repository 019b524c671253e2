namespace Shopvane.ContentBuilder;

/// <summary>
/// Lays pictures into pages in rows of falling height. The edge pixels of each are repeated around it, so that neighbours
/// never shine through, also when the page is drawn smaller.
/// </summary>
internal sealed class PagePacker
{
    public const string Version = "rows 1";

    private const int Side = 2048;
    private const int Edge = 4;

    private readonly List<(int Page, int X, int Y, int Height, int Free)> rows = [];
    private readonly List<int> heights = [];

    public List<Picture> Pages { get; } = [];

    public (int Page, int X, int Y)[] Pack(List<(Picture Picture, bool IsAlone)> pictures)
    {
        var places = new (int Page, int X, int Y)[pictures.Count];
        var sizes = new List<(int Width, int Height)>();
        var order = Enumerable.Range(0, pictures.Count).OrderByDescending(i => pictures[i].Picture.Height).ThenByDescending(i => pictures[i].Picture.Width);
        var alone = new List<int>();
        foreach (var i in order)
            if (pictures[i].IsAlone || pictures[i].Picture.Width + 2 * Edge > Side || pictures[i].Picture.Height + 2 * Edge > Side)
                alone.Add(i);
            else
                places[i] = Place(pictures[i].Picture.Width + 2 * Edge, pictures[i].Picture.Height + 2 * Edge);
        foreach (var height in heights)
            Pages.Add(new Picture(Side, height, new byte[Side * height * 4]));
        for (var i = 0; i < places.Length; i++)
            if (!alone.Contains(i))
                Copy(pictures[i].Picture, Pages[places[i].Page], places[i].X, places[i].Y);
        foreach (var i in alone)
        {
            places[i] = (Pages.Count, 0, 0);
            Pages.Add(pictures[i].Picture);
        }
        return places;
    }

    private (int, int, int) Place(int width, int height)
    {
        for (var r = 0; r < rows.Count; r++)
        {
            var row = rows[r];
            if (row.Height < height || row.Free + width > Side)
                continue;
            rows[r] = row with { Free = row.Free + width };
            return (row.Page, row.Free + Edge, row.Y + Edge);
        }
        var page = heights.FindIndex(h => h + height <= Side);
        if (page < 0)
        {
            page = heights.Count;
            heights.Add(0);
        }
        rows.Add((page, 0, heights[page], height, width));
        heights[page] += height;
        return (page, Edge, heights[page] - height + Edge);
    }

    private static void Copy(Picture from, Picture to, int left, int top)
    {
        var line = new byte[(from.Width + 2 * Edge) * 4];
        for (var y = -Edge; y < from.Height + Edge; y++)
        {
            var source = from.Pixels.AsSpan(Math.Clamp(y, 0, from.Height - 1) * from.Width * 4, from.Width * 4);
            source.CopyTo(line.AsSpan(Edge * 4));
            for (var x = 0; x < Edge; x++)
            {
                source[..4].CopyTo(line.AsSpan(x * 4));
                source[^4..].CopyTo(line.AsSpan((Edge + from.Width + x) * 4));
            }
            line.CopyTo(to.Pixels.AsSpan(((top + y) * to.Width + left - Edge) * 4));
        }
    }
}
