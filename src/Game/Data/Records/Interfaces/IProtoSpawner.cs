namespace Shopvane;

public interface IProtoSpawner
{
    /// <summary>Animated visual at the building's spawn point.</summary>
    string? spawnName { get; set; }
}
