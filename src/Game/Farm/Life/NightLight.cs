namespace Shopvane;

/// <summary>Makes what its object draws shine from nightfall until morning. By day it can't be seen.</summary>
public sealed class NightLight : Component
{
    public override void Awake()
    {
        foreach (var renderer in Owner.GetAll<Renderer>())
            renderer.material = DayNightCycle.NightTimeWindowGlow;
    }
}
