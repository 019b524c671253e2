/*
 * Lays out the children in one pass, with a running distance from the table's own origin, once at
 * the start and again whenever Reposition is called.
 */
namespace Shopvane.Engine;

/// <summary>Puts its active children below or beside each other by their own sizes.</summary>
public class Table : Component
{
    public bool horizontal;
    public float gap = 8f;

    public override void Start() => Reposition();

    [Callable]
    public void Reposition()
    {
        var at = 0f;
        foreach (var child in Owner.Children)
        {
            if (!child.Active)
                continue;
            var bounds = WidgetBounds.Of(child, Owner);
            var place = child.LocalPosition;
            if (horizontal)
            {
                // Brings the child's near edge, not its pivot, to the distance: bounds from -30 to
                // 30 around 0 move to 80 when it is 50.
                child.LocalPosition = place with { X = place.X + at - bounds.Min.X };
                at += bounds.Size.X + gap;
            }
            else
            {
                child.LocalPosition = place with { Y = place.Y - at - bounds.Max.Y };
                at += bounds.Size.Y + gap;
            }
        }
    }
}
