namespace Shopvane;

/// <summary>
/// On a button that comes unasked, as into the place of another: a tap so soon was meant for what lay there before. Whoever still
/// points there may be about to tap again.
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
