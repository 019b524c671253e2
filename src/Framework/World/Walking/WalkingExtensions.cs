namespace Shopvane;

public static class WalkingExtensions
{
    /// <summary>Turns somebody on the ground towards a place.</summary>
    /// <param name="walker">The object that turns.</param>
    /// <param name="place">The place in the world.</param>
    /// <param name="speed">The part of the turn that is made in a second. Left out, the object turns at once.</param>
    public static void Face(this SceneObject walker, Vector3 place, float speed = float.PositiveInfinity)
    {
        var way = place - walker.Position;
        if (way.X != 0f || way.Z != 0f)
            walker.Turn(Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(way.X, way.Z)), speed);
    }

    public static void Turn(this SceneObject walker, Quaternion look, float speed) =>
        walker.Rotation = float.IsInfinity(speed) ? look : Quaternion.Lerp(walker.Rotation, look, Maths.PartGone(speed, Clock.Delta));
}
