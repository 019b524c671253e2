namespace Shopvane;

/// <summary>Acts as if the player had tapped a plot or something on the farm.</summary>
public class SimulateTouchAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        var name = Data.param1 ?? "";
        if (LandExpansionManager.Instance.Alive() is { } land && land.GetLandExpansion(name) is { } plot)
            land.OnTapWorld(plot);
        else if (GameActionUtils.FindInWorld(name) is { } thing)
            EntityTouchController.Instance.Alive()?.HandleGestureOnObject(new WQTapEvent(null), thing);
        else
            TryLater();
    }
}
