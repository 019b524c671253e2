namespace Shopvane;

/// <summary>A step between two waypoints that a kind of walker must not take.</summary>
/// <param name="npcTypeName">The walker's class.</param>
public record MarketPathInValidate(string from, string to, string npcTypeName);
