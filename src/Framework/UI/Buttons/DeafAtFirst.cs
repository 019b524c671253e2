using System.Numerics;

namespace Shopvane;

/// <summary>
/// For a button that appears by itself, perhaps in the place of another: a tap that comes too soon was meant for what was there
/// before. If it appears under the pointer, the player may be about to tap again, and it takes longer.
/// </summary>
public class DeafAtFirst : Component
{
    private const float Seconds = 0.6f;
    private const float SecondsUnderPointer = 1.5f;

    /// <summary>Where the pointer was when the button appeared.</summary>
    private Vector2 pointer;

    /// <summary>Whether the button only gives something: a tap there costs nothing, and the next one always comes after the short time.</summary>
    public bool onlyGives;

    public override void OnEnable()
    {
        pointer = Pointer.Position;
        Get<Collider>()!.Enabled = false;
        // A button that was hidden meanwhile begins anew.
        CancelInvoke();
        Invoke(nameof(Look), Seconds);
    }

    /// <summary>By now the button is in its place, even if its window has only just opened.</summary>
    [Callable]
    public void Look()
    {
        if (!onlyGives && Camera.Showing(Owner.Layer) is { } camera && Get<Collider>()!.Hit(camera.ScreenToRay(pointer)) is not null)
            Invoke(nameof(Listen), SecondsUnderPointer - Seconds);
        else
            Listen();
    }

    [Callable]
    public void Listen() => Get<Collider>()!.Enabled = true;
}
