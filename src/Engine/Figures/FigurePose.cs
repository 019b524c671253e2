using System.Numerics;

namespace Shopvane.Engine;

/// <summary>Where every joint of a figure is right now, in its own units, y downwards from the floor.</summary>
internal sealed class FigurePose
{
    private float[] rotations = [];
    private Vector2[] moves = [];
    private float[] oldRotations = [];
    private Vector2[] oldMoves = [];
    private FigureSkeleton? skeleton;

    public Vector2[] Points = [];
    public float[] Angles = [];

    /// <summary>Keeps the current pose as the one to blend away from.</summary>
    public void Remember()
    {
        rotations.CopyTo(oldRotations, 0);
        moves.CopyTo(oldMoves, 0);
    }

    /// <param name="skeleton">The view that is shown.</param>
    /// <param name="tracks">The clip in this view.</param>
    /// <param name="t">How far the clip is, 0 to 1.</param>
    /// <param name="arm">The clip that the near arm follows instead, for things with a long pole.</param>
    /// <param name="old">How much of the remembered pose is left, 0 to 1.</param>
    /// <param name="lean">Degrees by which the back is bent.</param>
    public void Set(FigureSkeleton skeleton, FigureTracks tracks, float t, FigureTracks? arm, float old, float lean)
    {
        var count = skeleton.Names.Length;
        if (!ReferenceEquals(skeleton, this.skeleton))
        {
            this.skeleton = skeleton;
            old = 0f;
            if (Points.Length < count)
            {
                (Points, Angles) = (new Vector2[count], new float[count]);
                (rotations, moves) = (new float[count], new Vector2[count]);
                (oldRotations, oldMoves) = (new float[count], new Vector2[count]);
            }
        }
        for (var j = 0; j < count; j++)
        {
            var name = skeleton.Names[j];
            var from = arm is not null && (name is "near-arm" or "near-forearm") ? arm : tracks;
            rotations[j] = from.Rotation(j, t);
            moves[j] = from.Move(j, t);
            if (lean != 0f && name is "torso")
                rotations[j] += lean;
            if (lean != 0f && name is "head")
                rotations[j] -= lean;
            if (old > 0f)
            {
                rotations[j] += (oldRotations[j] - rotations[j]) * old;
                moves[j] = Vector2.Lerp(moves[j], oldMoves[j], old);
            }
            var parent = skeleton.Parents[j];
            var offset = skeleton.Offsets[j] + moves[j];
            if (parent < 0)
            {
                Points[j] = offset;
                Angles[j] = rotations[j];
                continue;
            }
            Points[j] = Points[parent] + Turn(offset, Angles[parent]);
            // Items in hands keep their own angle, however the arm turns.
            Angles[j] = name.EndsWith("-item", StringComparison.Ordinal) ? rotations[j] : Angles[parent] + rotations[j];
        }
    }

    /// <summary>Clockwise, as seen with y downwards.</summary>
    public static Vector2 Turn(Vector2 v, float degrees)
    {
        if (degrees == 0f)
            return v;
        var (sin, cos) = MathF.SinCos(degrees * Maths.DegreesToRadians);
        return new Vector2(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
    }
}
