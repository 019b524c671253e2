namespace Shopvane;

/// <summary>Makes its picture as wide as the screen, once.</summary>
public class FullWidthSprite : Component
{
    public override void Awake()
    {
        Owner.LocalScale = Owner.LocalScale with { X = Screen.UnitWidth };
        Destroy(this);
    }
}
