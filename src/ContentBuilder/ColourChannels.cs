using System.Text.RegularExpressions;
using Shopvane.Engine;

namespace Shopvane.ContentBuilder;

/// <summary>
/// Figures change their colours while the game runs. Each of their pictures is drawn once with the codes of all channels black,
/// and once per channel with its light, middle and dark code as pure red, green and blue and everything else black:
/// the shader adds these up in the colours of the figure.
/// </summary>
internal sealed partial class ColourChannels
{
    private static readonly string[] Pure = ["#FF0000", "#00FF00", "#0000FF"];

    private readonly IReadOnlyDictionary<string, string[]> codes;

    private ColourChannels(IReadOnlyDictionary<string, string[]> codes) => this.codes = codes;

    public static ColourChannels Read(string rigFile) => new(FigureRig.Parse(File.ReadAllText(rigFile)).Codes);

    /// <summary>The picture's own name first, then "name.channel" for each channel that it uses.</summary>
    public IEnumerable<(string Name, string Svg)> Split(string name, string svg)
    {
        var all = codes.Values.SelectMany(c => c).ToHashSet(StringComparer.OrdinalIgnoreCase);
        yield return (name, Code().Replace(svg, m => all.Contains(m.Value) ? "#000000" : m.Value));
        foreach (var (channel, shades) in codes)
            if (shades.Any(shade => svg.Contains(shade, StringComparison.OrdinalIgnoreCase)))
                yield return ($"{name}.{channel}", Code().Replace(svg, m =>
                    Array.FindIndex(shades, s => s.Equals(m.Value, StringComparison.OrdinalIgnoreCase)) is >= 0 and var i ? Pure[i] : "#000000"));
    }

    [GeneratedRegex("#[0-9A-Fa-f]{6}\\b|#[0-9A-Fa-f]{3}\\b")]
    private static partial Regex Code();
}
