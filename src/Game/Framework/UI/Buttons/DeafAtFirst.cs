namespace Shopvane;

/// <summary>On a button that comes into the place of another: a second, quick tap on that one isn't meant for this one.</summary>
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
