namespace Shopvane.Engine;

/// <summary>One colour of a figure in its three tones.</summary>
public readonly record struct ColorSet(Color Light, Color Middle, Color Dark)
{
    public static readonly ColorSet Plain = new(Color.White, new Color(0.9f, 0.9f, 0.9f), new Color(0.7f, 0.7f, 0.7f));

    /// <summary>Works out the light and dark tone of a colour for which the designers gave none.</summary>
    public static ColorSet Of(Color middle) => new(Color.Lerp(middle, Color.White, 0.25f), middle, middle * new Color(0.74f, 0.64f, 0.7f));
}
