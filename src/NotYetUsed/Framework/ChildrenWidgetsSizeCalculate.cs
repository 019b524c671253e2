namespace Shopvane;

/// <summary>Measures how much room all that its object shows takes, in the object's own space.</summary>
public class ChildrenWidgetsSizeCalculate : Component
{
    public Vector3 Size => Measured.Size;

    public Vector3 Center => Measured.Center;

    /// <summary>The lower left corner of that room.</summary>
    public Vector3 LBOffset => Measured.Min;

    private Bounds Measured => WidgetBounds.Of(Owner, Owner);
}
