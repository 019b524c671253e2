namespace Shopvane.Engine;

/// <summary>Something that a ray can hit.</summary>
public abstract class Collider : Component
{
    private static readonly PerRun<List<Collider>> Shown = new(() => []);

    /// <summary>Tells the components of both objects when it touches another collider.</summary>
    public bool isTrigger;

    internal static List<Collider> All => Shown.Value;

    /// <summary>The box around it in the world.</summary>
    public abstract Bounds WorldBounds { get; }

    public override void OnEnable() => Shown.Value.Add(this);

    public override void OnDisable() => Shown.Value.Remove(this);

    /// <summary>The distance along the ray at which it is hit, or null.</summary>
    public abstract float? Hit(Ray ray);
}
