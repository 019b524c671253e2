namespace Shopvane.Engine;

/// <summary>Makes the sources audible.</summary>
public interface ISoundDevice
{
    /// <summary>Once a frame, with all that play. A source that left the list because its clip ended rings out; one that was stopped is cut.</summary>
    void Update(IReadOnlyList<AudioSource> playing);
}
