using System.Numerics;
using System.Text.Json;

namespace Shopvane.Engine;

/// <summary>The values of one clip in one view, by joint; evenly spaced from start to end.</summary>
internal sealed class FigureTracks
{
    private readonly float[]?[] rotations;
    private readonly Vector2[]?[] moves;

    public FigureTracks(JsonElement data, FigureSkeleton skeleton)
    {
        rotations = new float[]?[skeleton.Names.Length];
        moves = new Vector2[]?[skeleton.Names.Length];
        if (data.TryGetProperty("rotate", out var rotate))
            foreach (var track in rotate.EnumerateObject())
                if (skeleton.Joint(track.Name) is >= 0 and var joint)
                    rotations[joint] = [.. track.Value.EnumerateArray().Select(v => v.GetSingle())];
        if (data.TryGetProperty("move", out var move))
            foreach (var track in move.EnumerateObject())
                if (skeleton.Joint(track.Name) is >= 0 and var joint)
                    moves[joint] = [.. track.Value.EnumerateArray().Select(FigureRig.Pair)];
    }

    /// <param name="t">From 0 at the start to 1 at the end.</param>
    public float Rotation(int joint, float t)
    {
        if (rotations[joint] is not { } values)
            return 0f;
        var (i, part) = Place(values.Length, t);
        return part == 0f ? values[i] : values[i] + (values[i + 1] - values[i]) * part;
    }

    public Vector2 Move(int joint, float t)
    {
        if (moves[joint] is not { } values)
            return Vector2.Zero;
        var (i, part) = Place(values.Length, t);
        return part == 0f ? values[i] : Vector2.Lerp(values[i], values[i + 1], part);
    }

    private static (int Index, float Part) Place(int count, float t)
    {
        var at = Maths.Clamp01(t) * (count - 1);
        var index = (int)at;
        return index >= count - 1 ? (count - 1, 0f) : (index, at - index);
    }
}
