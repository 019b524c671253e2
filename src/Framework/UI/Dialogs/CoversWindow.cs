using System.Numerics;

namespace Shopvane;

/// <summary>A picture behind a whole dialog. It covers a window of any shape, and is never distorted.</summary>
public class CoversWindow : Component
{
    /// <summary>The size of the picture, in UI units.</summary>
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
