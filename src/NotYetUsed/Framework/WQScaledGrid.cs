namespace Shopvane;

/// <summary>
/// A row of items as under a magnifying glass: the nearer an item is to the anchor, the larger it is. From the largest one on they stand
/// edge to edge, if wanted in a ring or on an arc.
/// </summary>
public class WQScaledGrid : Component
{
    private const float LeastScale = 0.1f;

    /// <summary>The place where items have their full size.</summary>
    public SceneObject? Anchor;

    /// <summary>The parent of the items.</summary>
    public SceneObject? Grid;

    /// <summary>The distance between the middles of two items of full size.</summary>
    public float CellWidth = 88f;

    /// <summary>The distance from the anchor at which an item would have no size left.</summary>
    public float RampWidth = 300f;

    /// <summary>Where the items are across the row, in the world.</summary>
    public float YOffset = 0.15f;

    public bool Horizontal = true;

    /// <summary>The middle of the arc; empty for a straight row.</summary>
    public SceneObject? Center;

    public bool Looping;
    public float Radius;

    private float[] sizes = [];

    public override void LateUpdate()
    {
        if (Anchor == null || Grid == null || Grid.Children.Count == 0)
            return;
        var items = Grid.Children;
        if (sizes.Length < items.Count)
            sizes = new float[items.Count];
        var largest = 0;
        for (var i = 0; i < items.Count; i++)
        {
            sizes[i] = CalculateScale(items[i]);
            items[i].LocalScale = new Vector3(sizes[i], sizes[i], 1f);
            items[i].Position = Horizontal ? items[i].Position with { Y = YOffset } : items[i].Position with { X = YOffset };
            if (sizes[i] > sizes[largest])
                largest = i;
        }
        Chain(items, largest);
        if (Center != null)
            foreach (var item in items)
                Bend(item, Center);
    }

    public float CalculateScale(SceneObject t) => Math.Clamp(1f - MathF.Abs(Along(Anchor!.ToLocal(t.Position)) / RampWidth), LeastScale, 1f);

    private void Chain(ChildList items, int largest)
    {
        var (after, before) = Looping ? ((items.Count - 1) / 2, items.Count / 2) : (items.Count - 1 - largest, largest);
        for (var k = largest; k < largest + after; k++)
            Join(k, k + 1, 1f);
        for (var k = largest + items.Count; k > largest + items.Count - before; k--)
            Join(k, k - 1, -1f);

        void Join(int from, int to, float direction)
        {
            (from, to) = (from % items.Count, to % items.Count);
            var way = direction * CellWidth / 2f * (sizes[from] + sizes[to]);
            items[to].LocalPosition = items[from].LocalPosition + (Horizontal ? new Vector3(way, 0f, 0f) : new Vector3(0f, way, 0f));
        }
    }

    private void Bend(SceneObject item, SceneObject center)
    {
        var place = center.ToLocal(item.Position);
        var height = MathF.Sqrt(MathF.Max(0f, Radius * Radius - Along(place) * Along(place)));
        var bent = center.ToWorld(Horizontal ? place with { Y = height } : place with { X = height });
        item.Position = (bent + (Horizontal ? new Vector3(0f, YOffset, 0f) : new Vector3(YOffset, 0f, 0f))) with { Z = item.Position.Z };
    }

    private float Along(Vector3 place) => Horizontal ? place.X : place.Y;
}
