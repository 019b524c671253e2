namespace Shopvane.Engine;

/// <summary>An animation as data: tracks that move an object's tree, and events. A clip without tracks has only a name and a length.</summary>
public sealed class Clip : Asset
{
    private readonly List<ClipEvent> events = [];

    public required string Name { get; init; }

    public float Length { get; set; }

    public ClipWrap Wrap { get; set; } = ClipWrap.Once;

    public List<ClipTrack> Tracks { get; init; } = [];

    /// <summary>Sorted by time.</summary>
    public IReadOnlyList<ClipEvent> Events => events;

    public void AddEvent(ClipEvent added)
    {
        var at = events.FindIndex(e => e.Time > added.Time);
        events.Insert(at < 0 ? events.Count : at, added);
    }
}
