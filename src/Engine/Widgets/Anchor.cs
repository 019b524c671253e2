using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Keeps its object at an edge or corner of the window, whatever shape the window has.</summary>
public class Anchor : Component
{
    public Pivot side;

    /// <summary>The distance from that edge or corner, in UI units.</summary>
    public Vector2 offset;

    /// <summary>In a window wider than this, the object stays where this width would put it; 0 follows every width.</summary>
    public float widest;

    public override void Awake() => Place();

    public override void Update() => Place();

    private void Place()
    {
        var share = side.Share() - new Vector2(0.5f);
        // A parent that is shrunk for a narrow window must still reach its edges.
        var shrunk = Owner.Parent is { } parent ? parent.WorldScale.X / UIRoot.Unit : 1f;
        Owner.LocalPosition = new Vector3(
            share.X * (widest > 0f ? MathF.Min(Screen.UnitWidth, widest) : Screen.UnitWidth) / shrunk + offset.X,
            share.Y * Screen.UnitHeight / shrunk + offset.Y,
            Owner.LocalPosition.Z);
    }
}
