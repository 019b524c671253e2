namespace Shopvane;

/// <summary>Passes a tap that nothing else has handled to the water under it.</summary>
public class WaterInteractionController : Component, IGestureListener
{
    /// <summary>The name of bridges. A tap on one doesn't reach the water below.</summary>
    private const string Bridge = "qiao";

    private static readonly ulong Water = Layer.MaskOf("Water");

    public static WaterInteractionController? Instance { get; private set; }

    public override void Attached() => Instance = this;

    public bool HandleGesture(WQGestureEvent gesture)
    {
        foreach (var hit in HitsOf(gesture))
        {
            if (hit.Collider.Owner.Name == Bridge)
                return false;
            if (hit.Collider.Owner.Get<WQTouchDelegate>()?.OnTouch(gesture) == true)
                return true;
        }
        return false;
    }

    public static bool GestureHitsWater(WQGestureEvent gesture, SceneObject water) =>
        gesture.Phase != GesturePhase.End && HitsOf(gesture).Exists(hit => hit.Collider.Owner == water);

    private static List<RayHit> HitsOf(WQGestureEvent gesture) =>
        gesture is WQTapEvent && Camera.Main is { } camera ? Rays.All(camera.ScreenToRay(gesture.Position), Water) : [];
}
