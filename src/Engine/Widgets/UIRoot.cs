using System.Numerics;

namespace Shopvane.Engine;

/// <summary>The top of the interface: 720 units high, as wide as the window.</summary>
[Order(-1000)]
public class UIRoot : Component
{
    public const float Unit = 2f / Screen.UnitHeight;

    public static UIRoot? instance { get; private set; }

    public override void Attached() => instance = this;

    public override void Awake() => Owner.LocalScale = new Vector3(Unit);
}
