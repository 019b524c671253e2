namespace Shopvane;

/// <summary>A rectangle of the map and the scene that draws it.</summary>
[ProtoDerivedFromData(119)]
public class ProtoMapZone : ProtoData
{
    [ProtoMember(2)] public string? sceneFileName { get; set; }
    [ProtoMember(3)] public string? sceneRootNode { get; set; }
    [ProtoMember(4)] public bool isActive { get; set; }
    [ProtoMember(5)] public int xTileOrigin { get; set; }
    [ProtoMember(6)] public int yTileOrigin { get; set; }
    [ProtoMember(7)] public int tilesX { get; set; }
    [ProtoMember(8)] public int tilesY { get; set; }

    /// <summary>What stands on a new player's farm, by chunk.</summary>
    [ProtoMember(9)] public Dictionary<string, byte[]>? content { get; set; }

    /// <summary>Whether this zone stands for the whole map.</summary>
    [ProtoMember(10)] public bool isEverything { get; set; }
}
