using System.Globalization;
using System.Numerics;

namespace Shopvane.Engine;

/// <summary>The pictures of one art kit, by name.</summary>
public sealed class Atlas : Asset
{
    /// <summary>Bytes before the pixels of a page.</summary>
    private const int PageHead = 8;

    private readonly Dictionary<string, AtlasSprite> sprites = new(StringComparer.OrdinalIgnoreCase);

    public IReadOnlyCollection<string> Names => sprites.Keys;

    public AtlasSprite? this[string? name] => name is null ? null : sprites.GetValueOrDefault(name);

    public void Add(AtlasSprite sprite) => sprites[sprite.Name] = sprite;

    /// <summary>How often pictures changed their names in this run: who remembers a picture must look again.</summary>
    internal static int Swaps { get; private set; }

    /// <summary>Two names, which must exist, show each other's picture from now on.</summary>
    public static void Swap(Atlas a, string nameInA, Atlas b, string nameInB)
    {
        (a.sprites[nameInA], b.sprites[nameInB]) = (b.sprites[nameInB], a.sprites[nameInA]);
        Swaps++;
    }

    /// <summary>Reads the index that the content build wrote; pages are loaded beside it.</summary>
    internal static Atlas Read(string path, Stream stream)
    {
        var atlas = new Atlas();
        var pages = new List<Texture>();
        using var reader = new StreamReader(stream);
        while (reader.ReadLine() is { } line)
        {
            var words = line.Split(' ');
            switch (words[0])
            {
                case "page":
                    pages.Add(Page(words));
                    break;
                case "sprite":
                    atlas.Add(Sprite(words, pages[int.Parse(words[2], CultureInfo.InvariantCulture)]));
                    break;
            }
        }
        return atlas;
    }

    /// <summary>Read when a picture on it is first seen, and only those pixels.</summary>
    private static Texture Page(string[] words)
    {
        var name = words[1] + ".page";
        return new Texture(int.Parse(words[2], CultureInfo.InvariantCulture), int.Parse(words[3], CultureInfo.InvariantCulture), null)
        {
            AssetPath = name,
            Source = () =>
            {
                var stream = Assets.OpenFile("art", name);
                stream?.Seek(PageHead, SeekOrigin.Begin);
                return stream;
            },
        };
    }

    /// <summary>A page: width, height, premultiplied pixels.</summary>
    internal static Texture ReadPage(string path, Stream stream)
    {
        using var reader = new BinaryReader(stream);
        var (width, height) = (reader.ReadInt32(), reader.ReadInt32());
        if (width is <= 0 or > 8192 || height is <= 0 or > 8192)
            throw new InvalidDataException($"The page {path} says it is {width} by {height}");
        var pixels = reader.ReadBytes(width * height * 4);
        if (pixels.Length < width * height * 4)
            throw new InvalidDataException($"The page {path} is cut off");
        return new Texture(width, height, pixels);
    }

    // "sprite", name, page, x and y in pixels, width and height in UI units, pixels a unit, pad, four borders.
    private static AtlasSprite Sprite(string[] words, Texture page)
    {
        float Number(int i) => float.Parse(words[i], CultureInfo.InvariantCulture);
        var density = Number(7);
        var size = new Vector2(Number(5), Number(6));
        return new AtlasSprite
        {
            Name = words[1],
            Page = page,
            InPage = new Rect(Number(3), Number(4), size.X * density, size.Y * density),
            Size = size,
            Pad = Number(8),
            Borders = new Vector4(Number(9), Number(10), Number(11), Number(12)),
        };
    }
}
