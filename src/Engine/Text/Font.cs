using System.Globalization;

namespace Shopvane.Engine;

/// <summary>The measures of a typeface. Letters that it lacks come from the font behind it.</summary>
public sealed class Font : Asset
{
    private readonly Dictionary<int, float> advances = [];
    private float otherwise;

    private static readonly PerRun<Font> Main = new(() =>
    {
        var latin = Assets.Load<Font>("Quicksand-Bold.font") ?? new Font { otherwise = 0.6f };
        // Its π is a sign for formulas, smaller than the letters of a Greek word.
        latin.advances.Remove('π');
        latin.Behind = Assets.Load<Font>("MPLUSRounded1c-Bold.font");
        latin.Behind?.Behind = Assets.Load<Font>("DroidSansFallback.font");
        return latin;
    });

    /// <summary>The game's typeface: Latin letters, with Greek, Cyrillic and Chinese behind them.</summary>
    public static Font Default => Main.Value;

    /// <summary>How far letters reach above the base line, in units of the text size.</summary>
    public float Ascent { get; private set; } = 1f;

    public float Descent { get; private set; } = 0.25f;

    /// <summary>The distance from one line to the next, in units of the text size.</summary>
    public float LineHeight { get; private set; } = 1.25f;

    /// <summary>How much thicker each glyph is drawn, in units of the text size. Without it, text looks thin on a screen.</summary>
    public float Weight { get; private set; }

    public Font? Behind { get; private set; }

    /// <summary>The font that has this letter: this one, or one behind it.</summary>
    public Font For(int letter) => Has(letter) || Behind is null ? this : Behind.For(letter);

    public bool Has(int letter) => otherwise > 0f || advances.ContainsKey(letter);

    /// <summary>How far away the next letter starts, in units of the text size.</summary>
    public float Advance(int letter) => advances.GetValueOrDefault(letter, otherwise > 0f ? otherwise : 0.5f);

    internal static Font Read(Stream stream)
    {
        var font = new Font();
        using var reader = new StreamReader(stream);
        for (var isFirst = true; reader.ReadLine() is { } line; isFirst = false)
        {
            var words = line.Split(' ');
            float Number(int i) => float.Parse(words[i], CultureInfo.InvariantCulture);
            if (isFirst)
                (font.Ascent, font.Descent, font.LineHeight) = (Number(0), Number(1), Number(2));
            else if (words[0] == "default")
                font.otherwise = Number(1);
            else
                font.advances[int.Parse(words[0], CultureInfo.InvariantCulture)] = Number(1);
        }
        // Chinese letters are finer and can be made a little thicker.
        font.Weight = font.otherwise > 0f ? 0.06f : 0.045f;
        return font;
    }
}
