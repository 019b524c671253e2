namespace Shopvane;

/// <summary>A piece of the map's ground. It is put under whichever world is shown.</summary>
public class WQEntityZone : Component
{
    public string ZoneKey = "";

    public override void Awake() => WQEntitiesManager.Instance?.AddZone(this);
}
