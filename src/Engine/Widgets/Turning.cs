using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Turns its object clockwise for ever, even while the game is paused.</summary>
public class Turning : Component
{
    /// <summary>How long a whole turn takes.</summary>
    public float seconds = 1f;

    public override void Update() =>
        Owner.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.Tau * Clock.UnscaledDelta / seconds);
}
