using System.Numerics;

namespace Shopvane;

/// <summary>A picture behind a whole dialog: it covers the window in every shape, and never stretches.</summary>
public class CoversWindow : Component
{
    /// <summary>Of the picture, in UI units.</summary>
    public Vector2 size;

    public override void Start() => Cover();

    public override void Update() => Cover();

    private void Cover()
    {
        var parent = Owner.Parent!.WorldScale.X / UIRoot.Unit;
        var scale = MathF.Max(1f, MathF.Max(Screen.UnitWidth / size.X, Screen.UnitHeight / size.Y) / parent);
        Owner.LocalScale = new Vector3(size * scale, 1f);
    }
}
