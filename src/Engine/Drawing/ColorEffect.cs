namespace Shopvane.Engine;

/// <summary>How strongly colours are changed: by a camera, a panel or a single picture.</summary>
public readonly record struct ColorEffect(float Gray, float Sepia, Color Glow)
{
    public static readonly ColorEffect None = new(0f, 0f, new Color(0f, 0f, 0f, 0f));

    public bool IsNone => Gray == 0f && Sepia == 0f && Glow is { R: 0f, G: 0f, B: 0f };

    /// <summary>Both effects together: the stronger gray and sepia win, and the glows add up.</summary>
    public ColorEffect With(ColorEffect other) => new(
        MathF.Max(Gray, other.Gray),
        MathF.Max(Sepia, other.Sepia),
        new Color(Glow.R + other.Glow.R, Glow.G + other.Glow.G, Glow.B + other.Glow.B, 0f));
}
