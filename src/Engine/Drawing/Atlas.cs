using System.Globalization;
using System.Numerics;

namespace Shopvane.Engine;

/// <summary>The pictures of one art kit, by name.</summary>
public sealed class Atlas : Asset
{
    private readonly Dictionary<string, AtlasSprite> sprites = new(StringComparer.OrdinalIgnoreCase);

    public IReadOnlyCollection<string> Names => sprites.Keys;

    public AtlasSprite? this[string? name] => name is null ? null : sprites.GetValueOrDefault(name);

    /// <summary>Counts the calls of <see cref="Swap"/>. After a change, whoever remembers a picture must look it up again.</summary>
    internal static int Swaps { get; private set; }

    public void Add(AtlasSprite sprite) => sprites[sprite.Name] = sprite;

    /// <summary>Exchanges the pictures of two names, which must both exist.</summary>
    public static void Swap(Atlas a, string nameInA, Atlas b, string nameInB)
    {
        (a.sprites[nameInA], b.sprites[nameInB]) = (b.sprites[nameInB], a.sprites[nameInA]);
        Swaps++;
    }

    /// <summary>
    /// Reads the list that the content build wrote. A line holds the names; where the pixels start, how many there are across and
    /// down, and how many of them are edge; width and height in UI units; pixels per unit; pad; four borders.
    /// </summary>
    internal static Atlas Read(string path, Stream stream)
    {
        var atlas = new Atlas();
        using var reader = new StreamReader(stream);
        while (reader.ReadLine() is { } line)
        {
            if (!line.StartsWith("sprite ", StringComparison.Ordinal))
                continue;
            var words = line.Split(' ');
            float Number(int i) => float.Parse(words[i], CultureInfo.InvariantCulture);
            var stored = new StoredPicture(
                System.IO.Path.GetFileNameWithoutExtension(path), long.Parse(words[2], CultureInfo.InvariantCulture), (int)Number(3), (int)Number(4));
            var (isAlone, size) = (Number(5) == 0f, new Vector2(Number(6), Number(7)));
            Texture texture = isAlone ? new Texture(stored.Width, stored.Height, null) { Stored = stored } : new SharedPicture(stored, size * Number(8));
            texture.AssetPath = $"{path}/{words[1]}";
            foreach (var name in words[1].Split(','))
                atlas.Add(new AtlasSprite
                {
                    Name = name,
                    Texture = texture,
                    Size = size,
                    Pad = Number(9),
                    Borders = new Vector4(Number(10), Number(11), Number(12), Number(13)),
                });
        }
        return atlas;
    }
}
