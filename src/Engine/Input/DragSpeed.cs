using System.Numerics;

namespace Shopvane.Engine;

/// <summary>
/// Measures how fast a finger drags something, so that it can glide on at that speed. Neither the number of frames a second
/// changes the result, nor how many moves the mouse reports in each.
/// </summary>
public struct DragSpeed
{
    /// <summary>How quickly the past stops counting. It does count for a while, as fingers move unevenly and mice report at odd moments.</summary>
    private const float Forgetting = 12f;

    private Vector3 way, latest;
    private float seconds;
    private double since, until;
    private int frame;

    /// <summary>Called when the finger comes down.</summary>
    public void Begin() => this = default;

    public void Add(Vector3 move)
    {
        if (frame == 0)
            since = Clock.UnscaledTime - Clock.UnscaledDelta;
        else if (frame != Clock.Frame)
            Count(until);
        latest += move;
        (until, frame) = (Clock.UnscaledTime, Clock.Frame);
    }

    /// <summary>
    /// Returns how far the finger would move in a second; hardly anywhere if it has rested. The frame in which it leaves is cut short, so that one only
    /// counts if there is no other.
    /// </summary>
    public Vector3 End()
    {
        if (frame != Clock.Frame || seconds == 0f)
            Count(Math.Max(until, Clock.UnscaledTime - Clock.UnscaledDelta));
        return seconds > 0f ? way / seconds : default;
    }

    private void Count(double end)
    {
        var passed = (float)(end - since);
        var kept = 1f - Maths.PartGone(Forgetting, passed);
        (way, seconds) = (way * kept + latest, seconds * kept + passed);
        (latest, since) = (default, end);
    }
}
