namespace Shopvane;

/// <summary>Something on the land that a tool clears.</summary>
[ProtoDerivedFromData(208)]
public class ProtoObstacles : ProtoData, IProtoPrefab
{
    [ProtoMember(3)] public int costAmount { get; set; }
    [ProtoMember(4), RefersTo(typeof(ProtoInventoryItem))] public string? costType { get; set; }
    [ProtoMember(5)] public float removeDurationSeconds { get; set; }
    [ProtoMember(6), RefersTo(typeof(ProtoLootTable))] public string? lootTableId { get; set; }
    [ProtoMember(7), RefersTo(typeof(SceneObject))] public string? prefab { get; set; }

    /// <summary>Whether missing tools are offered for gems.</summary>
    [ProtoMember(8)] public bool allowKeyBuyout { get; set; }
}
