namespace Shopvane;

/// <summary>Makes the trees and hedges among its child objects white with frost while snow lies, and leaves golden in autumn.</summary>
public sealed class Frost : DrawGroup
{
    private static readonly ColorEffect White = new(0.62f, 0f, new Color(0.06f, 0.09f, 0.14f, 0f));
    private static readonly ColorEffect Golden = new(0f, 0f, new Color(0.36f, 0.04f, 0f, 0f));
    private static readonly Color Dry = new(1f, 0.78f, 0.5f);

    /// <summary>How much of the evening's colour has to be given back, as the grey of the frost takes it away.</summary>
    private const float LostLight = 0.5f;

    /// <summary>Whether these are leaves that turn golden in autumn.</summary>
    public bool turns;

    /// <summary>Whether it is always day here, as in the small animals' meadow.</summary>
    public bool isAlwaysDay;

    public override float GroupAlpha => 1f;

    public override ColorEffect Effect => SnowPlay.IsSnowy ? isAlwaysDay ? White : White with { Glow = Lit(White.Glow) } : IsGolden ? Golden : ColorEffect.None;

    public override Color Shade => IsGolden ? Dry : Color.White;

    private bool IsGolden => turns && Year.Season == Season.Autumn;

    /// <summary>A glow that is warm in the evening and blue at night, like the snow around.</summary>
    private static Color Lit(Color glow)
    {
        var light = DayNightCycle.Daylight;
        var grey = light.R * 0.299f + light.G * 0.587f + light.B * 0.114f;
        return new Color(Part(glow.R, light.R), Part(glow.G, light.G), Part(glow.B, light.B), 0f);

        float Part(float part, float tint) => MathF.Max(0f, part * grey + (tint - grey) * LostLight);
    }
}
