namespace Shopvane;

/// <summary>
/// For a button that appears by itself, perhaps in the place of another: a tap that comes too soon was meant for what was there
/// before. If the pointer is on the button, the player may be about to tap again, and it takes longer.
/// </summary>
public class DeafAtFirst : Component
{
    private const float Seconds = 0.6f;
    private const float SecondsUnderPointer = 1.5f;

    public override void OnEnable()
    {
        var button = Get<Collider>()!;
        var isPointedAt = Pointer.TouchCamera is { } camera && button.Hit(camera.ScreenToRay(Pointer.Position)) is not null;
        button.Enabled = false;
        Invoke(nameof(Listen), isPointedAt ? SecondsUnderPointer : Seconds);
    }

    [Callable]
    public void Listen() => Get<Collider>()!.Enabled = true;
}
