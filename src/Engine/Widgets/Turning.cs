using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Turns its object clockwise for ever, also while the game stands still.</summary>
public class Turning : Component
{
    /// <summary>For a whole turn.</summary>
    public float seconds = 1f;

    public override void Update() =>
        Owner.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.Tau * Clock.UnscaledDelta / seconds);
}
