namespace Shopvane;

/// <summary>Everything below its object is out of doors, and gets darker in the evening.</summary>
public class OpenSky : DrawGroup
{
    /// <summary>Lamps and windows keep a village brighter than fields.</summary>
    private const float LightOfLamps = 0.25f;

    public override float GroupAlpha => 1f;

    public override Color Shade => Color.Lerp(DayNightCycle.Daylight, Color.White, LightOfLamps);
}
