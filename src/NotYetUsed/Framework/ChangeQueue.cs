namespace Shopvane;

/// <summary>Draws its object before or behind others.</summary>
public class ChangeQueue : Component
{
    public int queue;
    public bool enable;

    public override void OnEnable()
    {
        if (enable && Get<Renderer>()?.material is { } material)
            material.Order = queue;
    }
}
