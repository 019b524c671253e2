namespace Shopvane;

/// <summary>A building with somebody or something at its door.</summary>
public interface IProtoSpawner
{
    /// <summary>The name of an animated visual; empty for none.</summary>
    string? spawnName { get; set; }
}
