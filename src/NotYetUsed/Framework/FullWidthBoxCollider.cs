namespace Shopvane;

/// <summary>Lets its object take touches over the whole width of the screen.</summary>
public class FullWidthBoxCollider : Component
{
    public override void Awake()
    {
        if (Get<BoxCollider>() is { } box)
        {
            box.size = box.size with { X = Screen.UnitWidth / Owner.LocalScale.X };
            box.center = box.center with { X = -Owner.LocalPosition.X };
        }
        Destroy(this);
    }
}
