namespace Shopvane.Engine;

/// <summary>How one value of one object moves in a clip.</summary>
public sealed class ClipTrack
{
    /// <summary>The path from the animated object to the one that moves; empty for the animated object itself.</summary>
    public string Path { get; init; } = "";

    /// <summary>The component that has the value, or null for the object's own "at", "scale", "turn" and "active".</summary>
    public Type? Component { get; init; }

    public required string Member { get; init; }

    /// <summary>The first part of the value that moves: 0 for x or red.</summary>
    public int FirstAxis { get; init; }

    /// <summary>One curve for each part of the value that moves; empty when the value changes in steps.</summary>
    public Curve[] Curves { get; init; } = [];

    /// <summary>For values that can't be blended, such as texts and switches: each value with the time from which it holds.</summary>
    public (float Time, object? Value)[] Steps { get; init; } = [];

    public float End => Steps.Length > 0 ? Steps[^1].Time : Curves.Length > 0 ? Curves[0].End : 0f;
}
