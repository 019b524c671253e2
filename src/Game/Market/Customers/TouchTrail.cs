namespace Shopvane;

/// <summary>
/// On something that a walking customer carries: stretches its first collider back over the last steps. Players click where they saw it a moment ago.
/// </summary>
public class TouchTrail : Component
{
    /// <summary>How many seconds the end of the trail is behind.</summary>
    private const float Lag = 0.35f;

    private BoxCollider area = null!;
    private Vector3 center, size, end;

    private Vector3 Place => Owner.Parent!.LocalPosition;

    public override void Awake()
    {
        area = Get<BoxCollider>()!;
        (center, size) = (area.center, area.size);
    }

    public override void OnEnable() => end = Place;

    public override void Update()
    {
        end = Maths.Lerp(end, Place, Clock.Delta / Lag);
        var way = (end - Place) with { Z = 0f };
        (area.center, area.size) = (center + way / 2f, size + Vector3.Abs(way));
    }
}
