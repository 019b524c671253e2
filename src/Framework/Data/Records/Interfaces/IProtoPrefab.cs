namespace Shopvane;

public interface IProtoPrefab
{
    /// <summary>Template of the object in the world.</summary>
    string? prefab { get; set; }
}
