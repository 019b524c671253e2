namespace Shopvane;

/// <summary>On a button that comes unasked, as into the place of another: a tap so soon was meant for what lay there before.</summary>
public class DeafAtFirst : Component
{
    private const float Seconds = 0.6f;

    public override void OnEnable()
    {
        Get<Collider>()!.Enabled = false;
        Invoke(nameof(Listen), Seconds);
    }

    [Callable]
    public void Listen() => Get<Collider>()!.Enabled = true;
}
