namespace Shopvane;

/// <summary>Destroys its object after a while.</summary>
public class FlyOffTextAytoDestroy : Component
{
    public float effectiveTime = 3f;

    public override void Start()
    {
        if (effectiveTime > 0f)
            Destroy(Owner, effectiveTime);
        else
            Destroy(Owner);
    }
}
