namespace Shopvane;

/// <summary>The truck that carries goods away from the farm. It does not drive yet; on other farms it neither shows nor sounds.</summary>
public class MoveTruckIns : Component
{
    public SceneObject? Truck;

    private static MoveTruckIns? instance;

    public bool isVisitemode { get; private set; }

    public static MoveTruckIns? GetInstance() => instance;

    public override void Attached() => instance = this;

    public void setTruckMusic(bool isvisite, bool isplay)
    {
        isVisitemode = isvisite;
        Truck.Show(isplay);
    }
}
