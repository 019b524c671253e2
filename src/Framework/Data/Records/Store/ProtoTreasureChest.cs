namespace Shopvane;

/// <summary>A treasure chest of the farm adventures.</summary>
[ProtoDerivedFromData(219)]
public class ProtoTreasureChest : ProtoData, IProtoPrefab
{
    [ProtoMember(2), RefersTo(typeof(SceneObject))] public string? prefab { get; set; }
    [ProtoMember(3), RefersTo(typeof(ProtoLootTable))] public string? lootTableId { get; set; }
}
