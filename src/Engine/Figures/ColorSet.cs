namespace Shopvane.Engine;

/// <summary>One colour of a figure in its three tones.</summary>
public readonly record struct ColorSet(Color Light, Color Middle, Color Dark)
{
    public static readonly ColorSet Plain = new(Color.White, new Color(0.9f, 0.9f, 0.9f), new Color(0.7f, 0.7f, 0.7f));
}
