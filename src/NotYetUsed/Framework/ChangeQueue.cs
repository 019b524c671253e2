namespace Shopvane;

/// <summary>Puts what its object shows before or behind other things.</summary>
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
