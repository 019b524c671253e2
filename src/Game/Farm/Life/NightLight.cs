namespace Shopvane;

/// <summary>What its object draws shines from nightfall until morning, and is not there by day.</summary>
public sealed class NightLight : Component
{
    public override void Awake()
    {
        foreach (var renderer in Owner.GetAll<Renderer>())
            renderer.material = DayNightCycle.NightTimeWindowGlow;
    }
}
