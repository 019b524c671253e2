using System.Xml.Linq;

namespace Shopvane.ContentBuilder;

/// <summary>Draws the snow that lies on a standing picture: a layer on each upper edge, thinner on thin things.</summary>
internal static class SnowCover
{
    /// <summary>The class of a group of leaves in a drawing, such as a bush in front of a house or a climbing plant.</summary>
    private const string Leaves = "leaves";

    /// <summary>The class of a group that gets no snow, such as a person, a sign, or goods under a roof.</summary>
    private const string Dry = "dry";

    /// <summary>How white leaves are with frost, below their snow, and how white a lawn is.</summary>
    private const float WhitenessOfFrost = 0.6f, WhitenessOfLawn = 0.9f;

    /// <summary>How easily a colour counts as green.</summary>
    private const int Greenness = 7;

    /// <summary>The greatest thickness of the snow, in pixels. More on the far edge of a lawn would look like a slab in the air.</summary>
    private const float ThickestSnow = 48f, ThickestOnLawn = 26f;

    /// <summary>The largest share of a thin thing that snow may hide.</summary>
    private const float LargestHiddenShare = 0.42f;

    /// <summary>Anything with less alpha is a shadow or a thread, and gets no snow.</summary>
    private const byte LeastSolidAlpha = 150;

    private static readonly float[] Top = [255f, 255f, 255f], Bottom = [196f, 216f, 240f], OnGrass = [226f, 236f, 248f];

    /// <summary>A drawing of nothing but its leaves; null when it has none.</summary>
    public static string? LeavesOf(string svg) => PartOf(svg, Leaves);

    /// <summary>A drawing of nothing but what stays dry; null when there is nothing.</summary>
    public static string? DryPartOf(string svg) => PartOf(svg, Dry);

    /// <summary>
    /// The alpha of everything green in a picture: a lawn with all that grows on it. Trees are darker than grass. They get less, and so stand out.
    /// </summary>
    public static Picture GreenOf(Picture picture)
    {
        var green = new Picture(picture.Width, picture.Height, new byte[picture.Pixels.Length]);
        for (var i = 0; i < green.Pixels.Length; i += 4)
        {
            var (r, g, b, alpha) = (picture.Pixels[i], picture.Pixels[i + 1], picture.Pixels[i + 2], picture.Pixels[i + 3]);
            green.Pixels[i + 3] = (byte)(Math.Clamp((g - Math.Max(r, b)) * Greenness, 0, alpha) * Math.Clamp((r - 60) / 75f, 0.6f, 1f));
        }
        return green;
    }

    /// <param name="leaves">The leaves of the picture, which get frost and snow of their own. Those of a lawn only get frost.</param>
    /// <param name="dry">What gets none.</param>
    public static Picture On(Picture picture, Picture? leaves, Picture? dry, bool isLawn)
    {
        var snow = new Picture(picture.Width, picture.Height, new byte[picture.Pixels.Length]);
        if (leaves is not null)
        {
            var (whiteness, white) = isLawn ? (WhitenessOfLawn, OnGrass) : (WhitenessOfFrost, Bottom);
            for (var i = 0; i < snow.Pixels.Length; i++)
                snow.Pixels[i] = (byte)(leaves.Pixels[i / 4 * 4 + 3] * whiteness * (i % 4 == 3 ? 1f : white[i % 4] / 255f));
            if (!isLawn)
                Cover(leaves, snow, ThickestSnow);
        }
        Cover(picture, snow, isLawn ? ThickestOnLawn : ThickestSnow);
        if (dry is not null)
            for (var i = 0; i < snow.Pixels.Length; i++)
                snow.Pixels[i] = (byte)(snow.Pixels[i] * (255 - dry.Pixels[i / 4 * 4 + 3]) / 255);
        // Snow is soft, so half the resolution is enough.
        return snow.Half();
    }

    /// <summary>A drawing of nothing but the groups of a class; null when it has none.</summary>
    private static string? PartOf(string svg, string name)
    {
        if (!svg.Contains($"class=\"{name}\"", StringComparison.Ordinal))
            return null;
        var drawing = XDocument.Parse(svg);
        // Removes everything else, except for the groups around these, which place them.
        drawing.Root!.Descendants().Where(e => !Stays(e)).Remove();
        return drawing.ToString();

        bool Stays(XElement e) => e.AncestorsAndSelf().Any(a => a.Name.LocalName == "defs" || IsWanted(a)) || e.Descendants().Any(IsWanted);

        bool IsWanted(XElement e) => (string?)e.Attribute("class") == name;
    }

    private static void Cover(Picture picture, Picture snow, float thickest)
    {
        for (var x = 0; x < picture.Width; x++)
        {
            var depth = thickest * Drift(x);
            for (var y = 0; y < picture.Height;)
            {
                if (Alpha(picture, x, y) < LeastSolidAlpha)
                {
                    y++;
                    continue;
                }
                var top = y;
                while (y < picture.Height && Alpha(picture, x, y) >= LeastSolidAlpha)
                    y++;
                Lay(picture, snow, x, top, MathF.Min(depth, (y - top) * LargestHiddenShare));
            }
        }
    }

    /// <summary>Lets the thickness of the snow vary in soft waves.</summary>
    private static float Drift(float x) => 0.7f + 0.17f * MathF.Sin(x * 0.165f) + 0.13f * MathF.Sin(x * 0.07f + 1.3f);

    private static void Lay(Picture picture, Picture snow, int x, int top, float depth)
    {
        // Begins a little higher, to cover the soft edge of the picture.
        for (var y = Math.Max(0, top - 2); y < picture.Height && y < top + depth + 1f; y++)
        {
            var down = Math.Clamp((y - top) / MathF.Max(depth, 1f), 0f, 1f);
            var alpha = Alpha(picture, x, y) * Math.Clamp(top + depth - y, 0f, 1f);
            var shade = down * down * down;
            var at = (y * snow.Width + x) * 4;
            // Where the snow ends softly, the frost below it still shows.
            for (var c = 0; c < 4; c++)
            {
                var white = c == 3 ? 255f : Top[c] + (Bottom[c] - Top[c]) * shade;
                snow.Pixels[at + c] = (byte)((white * alpha + snow.Pixels[at + c] * (255f - alpha)) / 255f);
            }
        }
    }

    private static byte Alpha(Picture picture, int x, int y) => picture.Pixels[(y * picture.Width + x) * 4 + 3];
}
