namespace Shopvane.Engine;

/// <summary>Makes the sources audible.</summary>
public interface ISoundDevice
{
    /// <summary>
    /// Called once a frame with all playing sources. If a source is missing because its clip has
    /// ended, its sound rings out; if it was stopped, its sound is cut.
    /// </summary>
    void Update(IReadOnlyList<AudioSource> playing);
}
